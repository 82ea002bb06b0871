/*
 * Checks the grouping of figures and the sentences made from them, both fed with short lines that
 * rowsOf turns into rows. The values stay texts, so the parsing of numbers is tried as well.
 */
import { expect, test } from 'vitest';
import { arsenalChelsea } from '../match.fixture';
import { matchStory } from './matchStory';
import { groupMatchStats } from './statGroups';

/** "Shots 10-7" as a row of figures. */
const rowsOf = (...rows: string[]) =>
  rows.map(row => {
    // The greedy label runs to the last space, so "Pass success % 80-70" keeps its percent sign in
    // the label.
    const [, label, home, away] = /^(.+) (\S+)-(\S+)$/.exec(row)!;
    return { label: label!, home: home!, away: away! };
  });

test('figures find their groups by the words in their labels', () => {
  const { possession, key, groups, total } = groupMatchStats(
    rowsOf(
      'Saves 2-3',
      'Fouls 9-8',
      'Possession 55%-45%',
      'Fouls won 8-9',
      'Shots on goal 4-2',
      'Key passes 3-1',
      'Shots 10-7',
      'Pass success % 80-70',
      'Red cards 0-0',
      'Weather fine-fine',
      'Throw-ins 12-9',
    ),
  );
  expect(possession).toEqual({ home: 55, away: 45, homeText: '55%', awayText: '45%' });
  // There is no corners row, so three key figures remain. "Fouls" is taken rather than "Fouls won"
  // because it comes first in the rows.
  expect(key.map(({ label }) => label)).toEqual(['Shots on goal', 'Shots', 'Fouls']);
  expect(groups.map(({ title, rows }) => [title, ...rows.map(({ label }) => label)])).toEqual([
    ['Passing', 'Pass success %', 'Key passes'],
    ['Defending', 'Saves', 'Fouls won'],
    ['More', 'Throw-ins'],
  ]);
  // Of eleven rows two fall away: the red cards at 0-0 and the weather, which has no numbers.
  expect(total).toBe(9);
});

// Several cases sit on a limit: a lead of exactly 3 shots, 4 shots on target together, 24 fouls.
// The last has enough for three sentences and gets two.
test.each([
  [['Possession 55%-45%', 'Shots 10-8'], null],
  [['Possession 43%-57%'], 'Chelsea are controlling the ball (57%).'],
  [['Shots 7-10', 'Shots on target 2-6'], 'Chelsea lead the shots 10–7, 6 on target.'],
  [
    ['Shots 10-8', 'Shots on target 3-1', 'Fouls 12-12'],
    '3 shots on target for Arsenal, 1 for Chelsea. A scrappy game: 24 fouls.',
  ],
  [
    ['Possession 60%-40%', 'Shots 9-1', 'Fouls 20-20'],
    'Arsenal are controlling the ball (60%). Arsenal lead the shots 9–1.',
  ],
])('%j tell: %s', (rows, story) => {
  expect(matchStory(arsenalChelsea(), rowsOf(...rows))).toBe(story);
});
