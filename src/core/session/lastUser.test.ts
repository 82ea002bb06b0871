import { expect, test } from 'vitest';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import { readLastUser, saveLastUser } from './lastUser';

test('the remembered account holds no secret', () => {
  const storage = createTestStorage();
  const known = { username: 'mo', leagues: [2021] };
  const secrets = {
    email: 'mo@example.org',
    passwordHash: 'a1',
    passwordSalt: 'b2',
    passwordIter: 100_000,
    twoFaToken: '123456',
    twoFaExpiry: 5,
  };
  saveLastUser('mo', { ...known, ...secrets }, storage);
  expect(readLastUser('mo', storage)).toEqual(known);
});

test('without storage nothing is remembered and nothing fails', () => {
  saveLastUser('mo', {}, brokenStorage);
  expect(readLastUser('mo', brokenStorage)).toBeNull();
});
