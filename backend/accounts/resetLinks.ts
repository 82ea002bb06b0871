import { createHash, randomBytes } from 'node:crypto';
import { isRecord } from '../../src/domain/base/isRecord';
import { HOUR_MS, MINUTE_MS } from '../../src/domain/base/time';
import type { Database } from '../database/database';

const ROOT = 'server_private/resetlinks';
const TOKEN = /^[0-9a-f]{64}$/;
export const LINK_VALID_MS = HOUR_MS;
const PAUSE_MS = MINUTE_MS;

interface Link {
  name: string;
  until: number;
}

/** Links that let somebody choose a new password: once, for an hour. Only their hashes are kept. */
interface ResetLinks {
  /** A new token, or null when the person got one within the last minute. */
  make(name: string): Promise<string | null>;
  /** A new token each time: for the owner, who asks on somebody's behalf. */
  makeAnyway(name: string): Promise<string>;
  /** The person that a token is for, if it still works. Afterwards neither it nor the person's others work. */
  use(token: unknown): Promise<string | null>;
}

const pathOf = (token: string): string =>
  `${ROOT}/${createHash('sha256').update(token).digest('hex')}`;

export const createResetLinks = (database: Database, clock: () => number): ResetLinks => {
  const links = (): [path: string, link: Link][] =>
    Object.entries(database.read(ROOT) ?? {}).map(([hash, link]) => [
      `${ROOT}/${hash}`,
      link as unknown as Link,
    ]);

  const without = (isGone: (link: Link) => boolean): Record<string, null> =>
    Object.fromEntries(
      links()
        .filter(([, link]) => isGone(link))
        .map(([path]) => [path, null]),
    );

  const makeAnyway = async (name: string): Promise<string> => {
    const now = clock();
    const token = randomBytes(32).toString('hex');
    await database.writeAll({
      ...without(({ until }) => until <= now),
      [pathOf(token)]: { name, until: now + LINK_VALID_MS },
    });
    return token;
  };

  return {
    makeAnyway,

    make: async name => {
      const isEarly = links().some(
        ([, link]) => link.name === name && link.until > clock() + LINK_VALID_MS - PAUSE_MS,
      );
      return isEarly ? null : makeAnyway(name);
    },

    use: async token => {
      const link =
        typeof token === 'string' && TOKEN.test(token) ? database.read(pathOf(token)) : null;
      if (!isRecord(link) || Number(link.until) <= clock()) return null;
      const name = String(link.name);
      // Removed before anything else happens: of two who come at once, only one gets in.
      await database.writeAll(without(other => other.name === name));
      return name;
    },
  };
};
