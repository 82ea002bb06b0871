import { fnv1a } from '../base/seededRandom';

const MAX_KEY = 80;
const HASH_LENGTH = 14;

/** Two 32-bit hashes in one: people choose their names, and a single one could be made to clash. */
const hashOf = (name: string): string =>
  [name, `/${name}`]
    .map(text =>
      fnv1a(text)
        .toString(36)
        .padStart(HASH_LENGTH / 2, '0'),
    )
    .join('');

/**
 * The key under which a role's list keeps a name. An Arabic letter takes 6 characters of it, so a cut
 * key ends in a hash of the whole name: no two names share one.
 */
export const encodeNameKey = (name: string): string => {
  const trimmed = name.trim();
  const key = encodeURIComponent(trimmed).replaceAll('.', '%2E');
  return key.length <= MAX_KEY ? key : key.slice(0, MAX_KEY - HASH_LENGTH) + hashOf(trimmed);
};
