import { HOUR_MS } from '../base/time';
import { buildResultRows, type ResultRow } from './results';

/** Result rows from letters, newest first and an hour apart: "c" a right pick, "w" a wrong one. */
export const rowsOf = (letters: string, now: number): ResultRow[] => {
  const picks = [...letters].map((letter, place) => ({
    choice: 'W' as const,
    confirmed: true,
    result: letter === 'c' ? ('correct' as const) : ('wrong' as const),
    ts: now - (place + 1) * HOUR_MS,
  }));
  return buildResultRows({
    predictions: Object.fromEntries(picks.map((pick, place) => [`p${place}`, pick])),
  });
};
