/*
 * Checks where a line-up's players are put on the pitch and which badges they get from the events.
 * Positions are compared as text, one string per row of the pitch, and badges mostly by their
 * joined title.
 */
import { expect, test } from 'vitest';
import type { LineupSide } from '../../domain/clubs/lineups';
import { marksOf } from '../match.fixture';
import { layoutLineup } from './layoutLineup';
import { lineupBadgeCounts } from './lineupBadgeCounts';
import { badgeTitle, playerBadges } from './playerBadges';

/** "G LB CD-L CD-R RB …": a player for each code, named by it. */
const eleven = (formation: string, codes: string): LineupSide => ({
  formation,
  starters: codes.split(' ').map(pos => ({ name: pos, pos })),
});

/**
 * Players with the same `y` form one row, in the order in which the layout gives them.
 */
const rowsOf = (side: LineupSide): string[] => {
  const rows = new Map<number, string[]>();
  for (const { name, x, y } of layoutLineup(side)) {
    rows.set(y, [...(rows.get(y) ?? []), `${name}@${x}`]);
  }
  return [...rows].map(([y, players]) => `${y}: ${players.join(' ')}`);
};

// Four rows divide the depth of 80 into three steps from 8: 34.7 and 61.3 are rounded to 35 and
// 61, and the last is 88. Four players in a row stand at 20, 40, 60 and 80. "0-2" is refused for
// its zero, and the single row left stays at 8.
test.each([
  [
    '4-3-3',
    'G RB CD-R LB CD-L CM-R CM-L DM LF F RF',
    [
      '8: G@50',
      '35: LB@20 CD-L@40 CD-R@60 RB@80',
      '61: CM-L@25 DM@50 CM-R@75',
      '88: LF@25 F@50 RF@75',
    ],
  ],
  // Doesn't add up to the players, so their positions decide.
  ['4-4-2', 'GK CD-L D CDM DM F', ['8: GK@50', '35: CD-L@33 D@67', '61: CDM@33 DM@67', '88: F@50']],
  ['0-2', 'ST F', ['8: ST@33 F@67']],
])('%s with %s', (formation, codes, rows) => {
  expect(rowsOf(eleven(formation, codes))).toEqual(rows);
});

test('an event counts for the player on its own side, and for nobody else', () => {
  // "G. Jesus" is found by his surname. The own goal is on the away side, so it must not reach the
  // home player with that surname.
  const home = { starters: [{ name: 'Emile Smith Rowe' }, { name: 'Gabriel Jesus', off: true }] };
  const events = marksOf(
    'goal home 3 G. Jesus',
    'pen home 9 Gabriel Jesus',
    'og away 20 Pedro Jesus', // Chelsea's line-up isn't known
  );
  const { home: badges, away } = lineupBadgeCounts({ home }, events);
  expect(badgeTitle(badges['Gabriel Jesus'])).toBe('2 goals (1 penalty), substituted off');
  expect(playerBadges(badges['Emile Smith Rowe'])).toEqual([]);
  expect(away).toEqual({});
});
