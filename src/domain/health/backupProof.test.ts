/*
 * Feeds proveBackup snapshots of made-up accounts and checks which problems it names.
 */
import { expect, test } from 'vitest';
import { proveBackup } from './backupProof';

const backupOf = (accounts: number, picks = 1) => ({
  app_data: {
    users: Object.fromEntries(
      Array.from({ length: accounts }, (_, n) => [
        `u${n}`,
        { predictions: Object.fromEntries(Array.from({ length: picks }, (_, p) => [p, {}])) },
      ]),
    ),
  },
});
const names = (count: number) => Array(count).fill('name');

// The limit is rounded up and may be met exactly: 98 of 100 and 49 of 50 pass, 97 of 100 doesn't.
test.each([
  [98, 98, 100, []],
  [97, 97, 100, ['users 97 of 100']],
  [49, 49, 50, []],
  [2, 1, 2, ['the stored copy does not match what was read']],
  [0, 0, 0, ['no users in the file']],
])('%i accounts read, %i stored, %i alive', (read, stored, alive, problems) => {
  const proof = proveBackup(backupOf(read), backupOf(stored), names(alive));
  expect(proof).toMatchObject({ ok: !problems.length, problems, live: { users: alive } });
});

test('a copy that lost a pick is none', () => {
  // Both copies have 2 users; only the predictions differ, 6 against 4.
  expect(proveBackup(backupOf(2, 3), backupOf(2, 2)).ok).toBe(false);
});
