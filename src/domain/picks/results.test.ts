/*
 * Checks how rows are built from stored picks, how gaps get their names, and which rows count in
 * the record. The picks are written by hand or spelled with rowsOf, and rows are mostly compared
 * as short strings or lists so that a failure reads easily.
 */
import { expect, test } from 'vitest';
import type { Match } from '../match/match';
import type { PredictionRecord } from '../people/user';
import { fillResultGaps } from './resultGaps';
import { computeResultStats } from './resultStats';
import { buildResultRows, type ResultRow } from './results';
import { rowsOf } from './results.fixture';

const finished: Match = {
  id: 500,
  leagueId: 2021,
  utcDate: '2026-11-04T20:00:00Z',
  status: 'FINISHED',
  homeTeam: { id: 57, name: 'Arsenal FC', crest: 'https://crests.test/57.png' },
  awayTeam: { id: 61, name: 'Chelsea FC' },
  score: { fullTime: { home: 2, away: 0 } },
};

/**
 * A missing team shows as "?" and a missing score as "v".
 */
const show = (row: ResultRow) =>
  `${row.id} ${row.status} ${row.home || '?'} ${row.score ?? 'v'} ${row.away || '?'}: ${row.pick}, ${row.pp}`;

test('rows: newest first, results known before the server settles them, gaps from what was stored', () => {
  const pick: PredictionRecord = { choice: 'W', leagueId: 2021, confirmed: true, ts: 1000 };
  const predictions = {
    400: { ...pick, result: 'correct', score: '2-1', ppEarned: 7, homeName: 'Leeds' },
    500: { ...pick, isDerby: true },
    501: { ...pick, choice: 'L', awayName: 'Fulham', ts: 500, lockedAt: 2000 },
    502: { choice: 'W', leagueId: 2021 },
  } as const;
  // Only match 500 is known, and its 2–0 settles that pick although no result is stored. Pick 502
  // was never confirmed, so it yields no row.
  const rows = buildResultRows({ predictions }, { 500: finished });
  // Row 500 sorts by its kick-off. The others have no match and sort by lock time, where the
  // `lockedAt` of 2000 puts 501 ahead of 400 with its 1000.
  expect(rows.map(show)).toEqual([
    '500 correct Arsenal 2–0 Chelsea: Arsenal to win, 2.5',
    '501 pending ? v Fulham: Fulham to win, 0',
    '400 correct Leeds 2–1 ?: Leeds to win, 7',
  ]);
  // The stored 7 points over a subtotal of 2 give the factor 3.5.
  expect(rows[2]?.why).toMatchObject({ subtotal: 2, total: 7, mult: { factor: 3.5 } });
  expect(buildResultRows(null)).toEqual([]);
});

test('a gap is named by the remembered match, then by the clubs; only the former can be opened', () => {
  const predictions = {
    9: { choice: 'W', leagueId: 1, confirmed: true, homeTeamId: 5, awayTeamId: 6 },
  } as const;
  const rows = buildResultRows({ predictions });
  const clubs = { 5: { name: 'Alpha' }, 6: { name: 'Beta FC', shortName: 'Beta' } };
  const remembered = { homeTeam: { name: 'Alphas' }, awayTeam: {} };
  const filled = (...args: [typeof clubs?, (() => typeof remembered)?]) => {
    const [row] = fillResultGaps(rows, ...args);
    return [row?.home, row?.away, row?.pick, row?.openable];
  };
  expect(filled()).toEqual(['', '', 'Home win', false]);
  expect(filled(clubs)).toEqual(['Alpha', 'Beta', 'Alpha to win', false]);
  // The remembered match names only the home side, so the away side still comes from the club's
  // record, with its short name first.
  expect(filled(clubs, () => remembered)).toEqual(['Alphas', 'Beta', 'Alphas to win', true]);
});

test('the record leaves fan picks and open ones out', () => {
  // After the first two rows are changed, "ccwc" is left: 3 of 4 right is 75%, the best run is 2,
  // and 3 points plus the bonus of 1.5 make 4.5.
  const [fan, open, ...rest] = rowsOf('ccccwc', 0);
  const rows = [
    { ...fan!, fan: true, pp: 0 },
    { ...open!, status: 'pending' as const, pp: 0 },
    ...rest,
  ];
  expect(computeResultStats(rows, { bonusPP: 1.5 })).toEqual({
    total: 6,
    settled: 4,
    right: 3,
    wrong: 1,
    pending: 1,
    teamOnly: 1,
    accuracy: 75,
    best: 2,
    matchPP: 3,
    bonus: 1.5,
    pts: 4.5,
  });
});
