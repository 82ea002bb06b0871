/*
 * Checks the helpers that sort, count and label a squad: position groups, ages, the best eleven,
 * the list by line, and the marks for national sides. Dates are passed in wherever an age is
 * expected, so the results do not depend on the day of the run.
 */
import { expect, test } from 'vitest';
import {
  ageOf,
  bestEleven,
  initials,
  isNationalTeam,
  positionGroup,
  squadByLine,
  squadStats,
  tagSquad,
} from './squads';

test.each([
  ['G', 'GK'],
  ['Left-Back', 'DEF'],
  ['Attacking Midfield', 'MID'],
  ['Right Winger', 'FWD'],
  ['Coach', 'OTH'],
  [undefined, 'OTH'],
])('%s plays %s', (position, group) => {
  expect(positionGroup(position)).toBe(group);
});

test.each([
  ['2000-03-01', '2026-02-28', 25],
  ['2000-03-01', '2026-03-01', 26],
  ['1900-01-01', '2026-03-01', null],
  ['2030-01-01', '2026-03-01', null],
  ['soon', '2026-03-01', null],
  [undefined, '2026-03-01', null],
])('born %s, on %s: %s', (born, day, age) => {
  expect(ageOf(born, Date.parse(day))).toBe(age);
});

const player = (id: number, position: string, shirtNumber?: number) => ({
  id,
  name: `Player ${id}`,
  position,
  shirtNumber,
});

test('the best eleven: minutes, goals and assists count, and nobody fills a foreign line', () => {
  const squad = [
    player(1, 'G', 13),
    player(2, 'G', 1),
    player(3, 'Coach'),
    ...[4, 5, 6].map(id => player(id, 'D', id)),
    ...[7, 8, 9, 10].map(id => player(id, 'F', id)),
  ];
  const stats = new Map([[10, { goals: 1 }]]);
  // The keeper with 90 minutes is picked ahead of the one with shirt 1, and the goal brings player
  // 10 in ahead of player 9. Midfield stays empty although a forward is left over, so just seven
  // are placed. Within a line the order is not by merit: 10 comes last.
  const { lines, rest } = bestEleven(squad, { fpl: { 1: { minutes: 90 } }, stats });
  const ids = Object.entries(lines).map(([line, players]) => [line, ...players.map(p => p.id)]);
  expect(ids).toEqual([['FWD', 7, 8, 10], ['MID'], ['DEF', 4, 5, 6], ['GK', 1]]);
  expect(rest.map(p => p.id)).toEqual([2, 3, 9]);
});

test('a squad by line, players without a number last', () => {
  const lines = squadByLine([player(1, 'F'), player(2, 'G', 1), player(3, 'F', 9)]);
  expect(lines.map(line => [line.label, ...line.players.map(p => p.id)])).toEqual([
    ['Goalkeepers', 2],
    ['Forwards', 3, 1],
  ]);
});

test('numbers of a squad', () => {
  const squad = [
    { dateOfBirth: '2000-01-01', nationality: 'Egypt' },
    { dateOfBirth: '2005-01-01', nationality: 'Egypt' },
    { dateOfBirth: '2005-01-01', nationality: '' },
    {},
  ];
  // Ages on that day are 26, 21 and 21, which gives 68 / 3 = 22.7. The player without a birth date
  // counts as a player but not in the average, and an empty nationality is not counted.
  expect(squadStats(squad, Date.parse('2026-03-01'))).toEqual({
    players: 4,
    avgAge: 22.7,
    nationalities: 1,
  });
  expect(squadStats([]).avgAge).toBeNull();
});

// The ids may come as a list or as an object with number keys. One id of another kind, or an
// explicit `national: false`, is enough for a no.
test.each([
  [{ leagueIds: [9006, 9013] }, true],
  [{ leagueIds: { 0: 9006, 4: 2021 } }, false],
  [{ leagueIds: [9006], national: false }, false],
  [{ leagueIds: [] }, false],
  [null, false],
])('%o is a national team: %s', (team, national) => {
  expect(isNationalTeam(team)).toBe(national);
});

test('a squad is marked with its side, and a borrowed photo is dropped', () => {
  const squad = [{ ...player(1, 'G'), photo: 'https://a.test/1.png', photoLinked: true }];
  expect(tagSquad({ national: true, squad } as object)).toMatchObject([
    { id: 1, national: true, photo: null },
  ]);
  expect(tagSquad(null)).toEqual([]);
});

test('initials', () => {
  // The first two words count, not the first and last: "tom van arden" gives TV. `map` also passes
  // an index and the list, so a second parameter of `initials` would receive them.
  expect([' tom van arden', 'Élodie', ''].map(initials)).toEqual(['TV', 'É', '?']);
});
