/**
 * The database hands lists back as keyed records once enough of their places are empty.
 * Answers the entries in order either way, without the empty ones.
 */
export const toList = <T = unknown>(value: unknown): T[] => {
  if (value === null || typeof value !== 'object') return [];
  const entries = Array.isArray(value)
    ? value
    : Object.entries(value)
        .sort(([a], [b]) => Number(a) - Number(b))
        .map(([, entry]) => entry);
  return entries.filter(entry => entry !== null && entry !== undefined);
};
