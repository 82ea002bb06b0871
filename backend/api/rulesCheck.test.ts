/*
 * Runs the rules check over HTTP against a test backend whose clock stands still, once as the
 * owner and once as a player, and compares the stored data before and after.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../testBackend';

const now = Date.parse('2027-02-06T12:00:00Z');
/**
 * Kick-off is 27 hours after now, so the check finds an open match and can try a pick on it.
 */
const MATCH = {
  id: 77,
  status: 'TIMED',
  utcDate: '2027-02-07T15:00:00Z',
  homeTeam: { id: 1, name: 'A' },
  awayTeam: { id: 2, name: 'B' },
};

let backend: TestBackend;
beforeAll(async () => {
  backend = await startTestBackend({ clock: () => now });
  await backend.database.write('cache_v2/fixtures/2021', { data: [MATCH], ts: now });
});
afterAll(() => backend.end());

const tokenOf = async (name: string): Promise<string | undefined> =>
  (await backend.client(name)).auth.currentUser?.getIdToken();

const prove = (token: string | undefined): Promise<Response> =>
  backend.post('/api/rules-check', {}, { Authorization: `Bearer ${token}` });

test('the rules refuse what only the server may say, let people save, and nothing is left of the proof', async () => {
  const [owner, player] = [await tokenOf('Ostrand'), await tokenOf('Anna')];
  const before = backend.database.read('app_data');
  const proof = await (await prove(owner)).json();
  expect(proof).toMatchObject({ accepted: [], allowedBlocked: [] });
  // One for each entry of forgedWrites: a new one there changes this number.
  expect(proof.refused).toHaveLength(7);
  expect(proof.allowedOk).toContain('a pick before kick-off');
  // Only app_data is compared; the check's own write goes to server_private.
  expect(backend.database.read('app_data')).toEqual(before);
  expect((await prove(player)).status).toBe(403);
});
