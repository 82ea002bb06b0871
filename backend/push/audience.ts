import { toList } from '../../src/domain/base/toList';
import type { UserRecord } from '../../src/domain/people/user';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';

/** What the alerts go by. The rest of an account is large, and is never read for them. */
const FIELDS = ['follows', 'quiet', 'notifPrefs', 'leagues', 'myTeams', 'isBanned'] as const;
export type Listener = Pick<UserRecord, (typeof FIELDS)[number]>;

/** Everybody who may be told something: name -> what that person wants to hear. */
export interface Audience {
  /** As of now, newcomers included. */
  people(): Promise<ReadonlyMap<string, Listener>>;
}

const USERS = 'app_data/users';

/** Reads each account once, and from then on hears of the changes alone. */
export const createAudience = (database: Database): Audience => {
  const people = new Map<string, Listener>();
  const stops = new Map<string, () => void>();

  const meet = (name: string): void => {
    const person: Record<string, unknown> = {};
    const heard = FIELDS.map(field =>
      database.subscribe(`${USERS}/${name}/${field}`, value => {
        person[field] = value ?? undefined;
      }),
    );
    people.set(name, person);
    stops.set(name, () => {
      for (const stop of heard) stop();
    });
  };

  const part = (name: string): void => {
    stops.get(name)?.();
    stops.delete(name);
    people.delete(name);
  };

  return {
    people: async () => {
      const names = new Set(database.keys(USERS));
      for (const name of [...people.keys()]) if (!names.has(name)) part(name);
      for (const name of names) {
        if (people.has(name)) continue;
        meet(name);
        await breathe();
      }
      const banned = new Set(toList(database.read('app_data/banned')));
      return new Map([...people].filter(([name, { isBanned }]) => !isBanned && !banned.has(name)));
    },
  };
};
