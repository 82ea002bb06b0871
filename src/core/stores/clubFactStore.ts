import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { type ClubFactKey, type ClubFacts, validateClubFacts } from '../../domain/clubs/clubFacts';
import { recordsIn } from './pictureReads';
import { stamp } from './stamp';

const FACTS = 'app_data/clubfacts';
const factsPath = (clubId: unknown): string => `${FACTS}/${requireId(clubId, 'Invalid club id')}`;

/** Facts about clubs that editors have typed in. */
export const createClubFactStore = (db: DbAdapter) => ({
  fetchAll: async (): Promise<Record<string, ClubFacts>> => recordsIn(await db.get(FACTS)),

  fetch: async (clubId: number | string): Promise<ClubFacts | null> => {
    const facts = await db.get(factsPath(clubId));
    return isRecord(facts) ? facts : null;
  },

  /**
   * With every field blank, the club goes back to its own data. `untouched` are the fields that the editor has left
   * alone: what another one has typed there meanwhile stays.
   */
  save: async (
    clubId: number | string,
    input: { readonly [key in ClubFactKey]?: unknown },
    by: string,
    untouched: readonly ClubFactKey[] = [],
  ): Promise<void> => {
    const path = factsPath(clubId);
    const { value, errors } = validateClubFacts(input);
    const [error] = Object.values(errors);
    if (error) throw new Error(error);
    await db.transact(path, stored => {
      const now = isRecord(stored) ? stored : {};
      const kept = untouched.flatMap(key => (key in now ? [[key, now[key]]] : []));
      const facts = { ...value, ...Object.fromEntries(kept) };
      return Object.keys(facts).length ? { ...facts, ...stamp(by) } : null;
    });
  },

  clear: async (clubId: number | string): Promise<void> => db.set(factsPath(clubId), null),
});
