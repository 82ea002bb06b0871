import { LONG_HASH, longHash } from '../base/longHash';

const MAX_KEY = 80;

/**
 * The key under which a role's list keeps a name. An Arabic letter takes 6 characters of it, so a cut
 * key ends in a hash of the whole name: no two names share one.
 */
export const encodeNameKey = (name: string): string => {
  const trimmed = name.trim();
  const key = encodeURIComponent(trimmed).replaceAll('.', '%2E');
  return key.length <= MAX_KEY ? key : key.slice(0, MAX_KEY - LONG_HASH) + longHash(trimmed);
};
