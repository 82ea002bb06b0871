import { sameJson } from './sameJson';

/**
 * A list that has arrived again, in which each entry that says the same is still the same object: whoever compares
 * them has nothing to do.
 */
export const keepSame = <T>(
  before: readonly T[],
  now: readonly T[],
  keyOf: (entry: T) => unknown,
  isSame: (old: T, entry: T) => boolean = sameJson,
): T[] => {
  const known = new Map(before.map(entry => [keyOf(entry), entry]));
  return now.map(entry => {
    const old = known.get(keyOf(entry));
    return old !== undefined && isSame(old, entry) ? old : entry;
  });
};
