import type { ScorerRow } from './footballRecords';

/** A player's season over all leagues; what no league counts is null. */
export type SeasonSum = Omit<ScorerRow, 'penalties'> & { penalties: number | null };

const sumOf = (
  rows: readonly ScorerRow[],
  figure: 'played' | 'goals' | 'assists' | 'penalties',
): number | null => {
  const known = rows.map(row => row[figure] ?? Number.NaN).filter(Number.isFinite);
  return known.length ? known.reduce((sum, value) => sum + value, 0) : null;
};

const addUp = (rows: readonly ScorerRow[]): SeasonSum => ({
  ...rows[0]!,
  played: sumOf(rows, 'played'),
  goals: sumOf(rows, 'goals') ?? 0,
  assists: sumOf(rows, 'assists'),
  penalties: sumOf(rows, 'penalties'),
});

/** Every player's season, from the scorers' lines of all leagues in which their club plays. */
export const seasonSums = (rows: readonly ScorerRow[]): SeasonSum[] => {
  const byPlayer = new Map<string, ScorerRow[]>();
  for (const row of rows) {
    const id = String(row.playerId);
    byPlayer.set(id, [...(byPlayer.get(id) ?? []), row]);
  }
  return [...byPlayer.values()].map(addUp);
};
