import { expect, test } from 'vitest';
import type { Match } from '../match/match';
import type { PredictionRecord, UserRecord } from '../people/user';
import { LATE_LOCK_GRACE_MS, MAX_PICK_PP, scanFairPlay } from './fairPlay';

const KICK_OFF = Date.parse('2026-11-04T20:00:00Z');
const match: Match = {
  id: 700,
  leagueId: 2021,
  utcDate: '2026-11-04T20:00:00Z',
  status: 'FINISHED',
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
  score: { fullTime: { home: 2, away: 0 } },
};

const honest: PredictionRecord = {
  choice: 'W',
  confirmed: true,
  result: 'correct',
  ppEarned: 2,
  ts: KICK_OFF + 9 * LATE_LOCK_GRACE_MS,
  lockedAt: KICK_OFF + LATE_LOCK_GRACE_MS,
};

test('the largest possible pick', () => {
  expect(MAX_PICK_PP).toBe(23.7);
});

test.each<[string, UserRecord, PredictionRecord, string | null]>([
  ['nothing odd', { bonusPP: 0 }, {}, null],
  ['points by hand', { bonusPP: -3 }, {}, 'bonus points on the account (-3)'],
  ['never locked', {}, { confirmed: false }, '1 result on a pick that was never locked'],
  ['just possible', {}, { ppEarned: MAX_PICK_PP }, null],
  [
    'too many points',
    {},
    { ppEarned: 23.8 },
    '1 pick with points above the possible maximum (23.7)',
  ],
  [
    'points for a fan pick',
    {},
    { fan: true, ppEarned: 0 },
    '1 pick with points but no right answer (or a team-only pick)',
  ],
  [
    'a flag from the old app',
    {},
    { tripled: true },
    '1 pick with power-up / bonus flags (the current app never sets them; picks from the old app may carry them)',
  ],
  [
    'locked late',
    {},
    { lockedAt: KICK_OFF + LATE_LOCK_GRACE_MS + 1 },
    '1 pick locked after kick-off',
  ],
  ['a lock time in seconds', {}, { lockedAt: 99_999_999_999 }, null],
  ['another result', {}, { choice: 'D' }, '1 saved result that disagrees with the real score'],
])('%s', (_, account, change, reason) => {
  const user = { ...account, predictions: { 700: { ...honest, ...change } } };
  const { flagged } = scanFairPlay({ user }, { byId: { 700: match } });
  expect(flagged).toEqual(reason ? [{ name: 'user', reasons: [reason] }] : []);
});

test('counts, and puts the accounts with most reasons first', () => {
  const forged = { choice: 'D', result: 'correct', ppEarned: 99 } as const;
  const { checked, flagged } = scanFairPlay({
    zoe: { bonusPP: 1 },
    amy: { bonusPP: 1 },
    eve: { predictions: { 1: forged, 2: forged } },
    odd: null as unknown as UserRecord,
  });
  expect(checked).toBe(3);
  expect(flagged.map(({ name }) => name)).toEqual(['eve', 'amy', 'zoe']);
  expect(flagged[0]?.reasons).toEqual([
    '2 results on a pick that was never locked',
    '2 picks with points above the possible maximum (23.7)',
  ]);
});
