import { expect, test } from 'vitest';
import type { FormEntry } from '../../domain/match/teamForm';
import { formEdge } from './formEdge';

const formOf = (letters: string): FormEntry[] =>
  [...letters].map(result => ({ result }) as FormEntry);

test.each([
  ['WWWWW', 'LLLLL', undefined, undefined, 100],
  ['WD', 'DW', undefined, undefined, 50],
  ['LL', 'L', undefined, undefined, 50],
  ['DDD', 'D', 1, 11, 60], // 1.5 to 1
  ['D', 'D', 18, 1, 40], // no more than half a point, however far apart
  ['W', '', 1, 2, null],
])('%s against %s, in places %s and %s', (home, away, homePlace, awayPlace, edge) => {
  const rows = [homePlace, awayPlace].map(position => position && { position });
  expect(formEdge(formOf(home), formOf(away), rows[0] || null, rows[1] || null)).toBe(edge);
});
