/*
 * Tests what an account follows and how that decides on alerts, quiet hours and listed matches.
 * Stored values come in loose shapes, so several cases feed arrays, text or wrong types and expect
 * them to be cleaned or ignored.
 */
import { expect, test } from 'vitest';
import {
  fanFilter,
  fanTeams,
  followAllows,
  inFollowQuietHours,
  isFanLeague,
  normalizeFollows,
  startsIn,
} from './follows';

const ALL = { goals: true, trovalo: true, fulltime: true };
const match = { leagueId: 2021, homeTeam: { id: 57 }, awayTeam: { id: 61 } };

test('stored follows: anything but null and false follows, with every kind that is not off', () => {
  // "a b" is no valid id and drops out; an empty object switches nothing off.
  const follows = { 57: true, 61: { goals: false }, 'a b': true, 65: false, 66: {} };
  expect(normalizeFollows({ follows })).toEqual({
    57: ALL,
    61: { ...ALL, goals: false },
    66: ALL,
  });
  // An array is read by index, so its first place becomes club 0.
  expect(normalizeFollows({ follows: [true, null] })).toEqual({ 0: ALL });
  expect(normalizeFollows({ follows: 'x' })).toEqual({});
});

test.each([
  ['goal', 'mine', false],
  ['card', 'mine', false], // goes with goals
  ['roomopen', 'mine', true],
  ['something new', 'mine', true],
  ['goal', 'all', true],
] as const)('57 without goals: %s, scope %s: %s', (type, scope, allowed) => {
  // Only club 57 is followed, and it plays in `match`. An event without a known kind passes for a
  // followed club, and scope "all" skips the settings.
  const follows = normalizeFollows({ follows: { 57: { goals: false } } });
  expect(followAllows(follows, { type, match }, scope)).toBe(allowed);
});

test('whoever follows no club hears of every match, whoever follows others does not', () => {
  expect(followAllows({}, { type: 'goal', match })).toBe(true);
  expect(followAllows({ 99: ALL }, { type: 'goal', match })).toBe(false);
});

test.each([
  [{ from: 22, to: 7, tz: 120 }, '21:30', true], // 23:30 there
  [{ from: 22, to: 7, tz: 120 }, '05:00', false], // 07:00 there
  [{ from: '8', to: '10', tz: 0 }, '09:59', true],
  [{ from: 8, to: 8, tz: 0 }, '08:30', false],
  [{ from: 0, to: 23, tz: 900 }, '08:30', false],
  [{ from: 0, to: 23 }, '08:30', false],
])('quiet hours %o at %s UTC: %s', (quiet, time, isQuiet) => {
  // From 22 to 7 runs over midnight, and the end hour is no longer quiet. An offset of 900 minutes
  // is above the limit of 840, so those hours are ignored, as they are without any offset.
  expect(inFollowQuietHours({ quiet }, Date.parse(`2026-03-14T${time}Z`))).toBe(isQuiet);
});

test('own teams narrow their league and no other', () => {
  // "57" and 57 become one number, "x" is none, and the empty league disappears.
  const user = { myTeams: { 2021: { 0: '57', 1: 57, 2: 'x' }, 2014: [] } };
  expect(fanTeams(user)).toEqual({ 2021: [57] });
  expect(isFanLeague(user, match)).toBe(true);
  expect(fanFilter(user, match)).toBe(true);
  // Neither 62 nor 61 is an own team.
  expect(fanFilter(user, { ...match, homeTeam: { id: 62 } })).toBe(false);
  expect(isFanLeague(user, { ...match, leagueId: 2014 })).toBe(false);
  // Without own teams in a league, all its matches are listed.
  expect(fanFilter(user, { ...match, leagueId: 2014 })).toBe(true);
});

test.each([
  [-10, 'Kicking off'],
  [20, 'in 1 min'],
  [59 * 60 + 40, 'in 60 min'],
  [23 * 3600 + 2400, 'in 24 h'],
  [30 * 3600, 'tomorrow'],
  [36 * 3600, 'in 2 days'],
])('a kick-off %i seconds ahead: %s', (seconds, text) => {
  // Now is 0, so the seconds are the whole distance.
  expect(startsIn(new Date(seconds * 1000).toISOString(), 0)).toBe(text);
});
