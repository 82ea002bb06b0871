/** What a read costs: the length of its value as compact JSON. */
export const readSize = (value: unknown): number => {
  if (value === null || value === undefined) return 0;
  try {
    return JSON.stringify(value)?.length ?? 0;
  } catch {
    return 0;
  }
};

/** Where a path belongs: its first two steps. */
export const areaOf = (path: string): string =>
  path.split('/').filter(Boolean).slice(0, 2).join('/') || '?';

interface ReadStats {
  bytes: number;
  /** Area -> bytes. */
  by: Record<string, number>;
}

/** The same database; what `get` reads through it is counted. */
export const countingDb = <T extends { get(path: string): Promise<unknown> }>(
  db: T,
): T & { stats(): ReadStats } => {
  const counted: ReadStats = { bytes: 0, by: {} };
  return {
    ...db,
    get: async (path: string) => {
      const value = await db.get(path);
      const size = readSize(value);
      const area = areaOf(path);
      counted.bytes += size;
      counted.by[area] = (counted.by[area] ?? 0) + size;
      return value;
    },
    stats: () => ({ bytes: counted.bytes, by: { ...counted.by } }),
  };
};
