import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import {
  CLUB_FACT_FIELDS,
  type ClubFactKey,
  type ClubFacts,
  validateClubFacts,
} from '../../domain/clubs/clubFacts';
import { recordsIn } from './pictureReads';
import { seenRecords } from './seenRecords';
import { stamp } from './stamp';

const FACTS = 'app_data/clubfacts';
const factsPath = (clubId: unknown): string => `${FACTS}/${requireId(clubId, 'Invalid club id')}`;

/** Facts about clubs that editors have typed in. */
export const createClubFactStore = (db: DbAdapter) => {
  const seen = seenRecords<ClubFacts>(db, FACTS);
  return {
    fetchAll: async (): Promise<Record<string, ClubFacts>> => {
      const all = recordsIn<ClubFacts>(await db.get(FACTS));
      seen.noteAll(all);
      return all;
    },

    fetch: async (clubId: number | string): Promise<ClubFacts | null> => {
      const stored = await db.get(factsPath(clubId));
      const facts: ClubFacts | null = isRecord(stored) ? stored : null;
      seen.note(String(clubId), facts);
      return facts;
    },

    /**
     * If every field is blank, the club goes back to its own data. `untouched` are the fields that the editor hasn't
     * changed: whatever another editor has typed there in the meantime stays.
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
      const { value: facts } = await db.transact(path, stored => {
        const now: ClubFacts = isRecord(stored) ? stored : {};
        const before = seen.get(String(clubId));
        const isUnseen = CLUB_FACT_FIELDS.some(
          ({ key }) => !untouched.includes(key) && now[key] !== before?.[key],
        );
        if (isUnseen) seen.check(String(clubId), isRecord(stored) ? now : null);
        const kept = untouched.flatMap(key => (key in now ? [[key, now[key]]] : []));
        const facts = { ...value, ...Object.fromEntries(kept) };
        return Object.keys(facts).length ? { ...facts, ...stamp(by) } : null;
      });
      seen.note(String(clubId), isRecord(facts) ? facts : null);
    },

    clear: async (clubId: number | string): Promise<void> => {
      await db.transact(factsPath(clubId), stored => {
        seen.check(String(clubId), isRecord(stored) ? stored : null);
        return null;
      });
      seen.note(String(clubId), null);
    },
  };
};
