import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { type ClubFactKey, type ClubFacts, validateClubFacts } from '../../domain/clubs/clubFacts';
import { recordsIn } from './pictureReads';
import { stamp } from './stamp';

const FACTS = 'app_data/clubfacts';
const factsPath = (clubId: unknown): string => `${FACTS}/${requireId(clubId, 'Invalid club id')}`;

/** Facts about clubs that editors have typed in. */
export const createClubFactStore = (db: DbAdapter) => {
  const clear = async (clubId: number | string): Promise<void> => db.set(factsPath(clubId), null);

  return {
    fetchAll: async (): Promise<Record<string, ClubFacts>> => recordsIn(await db.get(FACTS)),

    fetch: async (clubId: number | string): Promise<ClubFacts | null> => {
      const facts = await db.get(factsPath(clubId));
      return isRecord(facts) ? facts : null;
    },

    /** With every field blank, the club goes back to its own data. */
    save: async (
      clubId: number | string,
      input: { readonly [key in ClubFactKey]?: unknown },
      by: string,
    ): Promise<void> => {
      const path = factsPath(clubId);
      const { value, errors } = validateClubFacts(input);
      const [error] = Object.values(errors);
      if (error) throw new Error(error);
      if (Object.keys(value).length) await db.set(path, { ...value, ...stamp(by) });
      else await clear(clubId);
    },

    clear,
  };
};
