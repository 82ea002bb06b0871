import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import { FIRST_WINDOW_MS, listMatches, sectionsOf, unpredicted } from './matchLists';

const NOW = Date.parse('2026-11-04T18:00:00Z');
const HOUR_MS = 3_600_000;

const match = (id: string, hours: number, status: Match['status']): Match =>
  ({ id, status, utcDate: new Date(NOW + hours * HOUR_MS).toISOString() }) as Match;

test.each<[list: string, hours: number, status: Match['status']]>([
  ['live', -1, 'IN_PLAY'],
  ['live', -2, 'TIMED'], // the feed lags
  ['upcoming', -3, 'TIMED'], // nobody knows what became of it; its card says that it is closed
  ['done', -4.1, 'TIMED'],
  ['done', -4.1, 'IN_PLAY'],
  ['done', -2, 'FINISHED'],
  ['upcoming', 1, 'TIMED'],
  ['upcoming', -30, 'SUSPENDED'],
  ['none', 1, 'CANCELLED'],
  ['none', -30, 'POSTPONED'],
])('%s: kick-off in %d h, %s', (list, hours, status) => {
  const lists = Object.entries(listMatches([match('1', hours, status)], NOW));
  expect(lists.find(([, matches]) => matches.length)?.[0] ?? 'none').toBe(list);
});

test('the list ends after ten days, but everything that is still open is there', () => {
  const matches = [
    match('far', 300, 'TIMED'),
    match('near', 2, 'TIMED'),
    match('on', -1, 'PAUSED'),
  ];
  const lists = listMatches(matches, NOW);
  const picks = { near: { choice: 'W', confirmed: true } } as const;
  const open = unpredicted(lists, picks, NOW);
  expect(open.map(({ id }) => id)).toEqual(['far']);
  const { sections, later } = sectionsOf('all', lists, open, NOW + FIRST_WINDOW_MS);
  expect(later).toBe(1);
  expect(sections.map(({ matches }) => matches.map(({ id }) => id))).toEqual([['on'], ['near']]);
  expect(sections[0]?.title).toBe('Live now');
});
