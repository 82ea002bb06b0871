import { expect, test } from 'vitest';
import { roundTrip } from '../base/jsonTree';
import { newUserRecord } from './accounts';
import { applyUserPatch, normalizeUsers } from './userPatch';

test.each<[string, Record<string, unknown>, Record<string, unknown>]>([
  ['sets a field', { lastCheck: 5 }, { lastCheck: 5, follows: { 57: { goals: true } } }],
  ['sets below a missing branch', { 'quiet/from': 7 }, { quiet: { from: 7 } }],
  ['null removes', { 'follows/57': null }, { follows: {} }],
  ['an empty record removes', { follows: {} }, { follows: undefined }],
  ['lists come back as lists', { leagues: { 0: 2021, 2: 2014 } }, { leagues: [2021, 2014] }],
  ['no way to a prototype', { '__proto__/admin': true, constructor: 1 }, {}],
])('%s', (_, patch, changed) => {
  const user = { username: 'ann', follows: { 57: { goals: true } } };
  const before = structuredClone(user);
  expect(applyUserPatch(user, patch)).toEqual({ ...before, ...changed });
  expect(user).toEqual(before);
  expect(({} as Record<string, unknown>).admin).toBeUndefined();
});

test('accounts whose names are numbers survive the database, which returns them as a list', () => {
  const names = Array.from({ length: 12 }, (_, place) => String(10 + place));
  const users = roundTrip(Object.fromEntries(names.map(name => [name, { username: name }])));
  expect(Array.isArray(users)).toBe(true);
  expect(Object.keys(normalizeUsers(users))).toEqual(names);
  expect(normalizeUsers('x')).toEqual({});
});

test('a new account starts with its welcome bonus and no password field', () => {
  const user = newUserRecord('ann', 'ann@mail.test', null, 99);
  expect(user).toMatchObject({ username: 'ann', joinedAt: 99, loyaltyPoints: 15, bonusPP: 0 });
  expect(user.lpLog).toEqual([{ amount: 15, reason: 'Welcome bonus', ts: 99 }]);
  expect(Object.keys(user).filter(field => field.startsWith('password'))).toEqual([]);
});
