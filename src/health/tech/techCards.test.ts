import { expect, test } from 'vitest';
import { buildTechCards } from './techCards';

const GB = 1024 ** 3;
const firebase = (stored: number, limit = GB) => ({
  connected: true,
  connections: { now: 1, peak24h: 2, limit: 100 },
  storage: { used: stored, limit },
  downloads: { used: 0, limit: 10 * GB },
});
const github = (used: number, failedThisMonth = 0) => ({
  connected: true,
  minutes: { used, limit: 2000, exact: false },
  runsThisMonth: 9,
  failedThisMonth,
});
const vercel = (failedToday: number) => ({
  connected: true,
  deploymentsToday: { used: 1, limit: 100 },
  failedToday,
});

test.each([
  ['calm', { firebase: firebase(0) }, 'ok', ''],
  ['filling up', { firebase: firebase(0.8 * GB) }, 'warn', 'Close to'],
  ['full', { firebase: firebase(0.95 * GB) }, 'bad', 'Close to'],
  ['without a limit', { firebase: firebase(GB, 0) }, 'ok', ''],
  ['by hand', { firebase: { manual: true } }, 'off', ''],
  ['failed runs alone', { github: github(10, 4) }, 'warn', ''],
  ['few minutes left', { github: github(1950) }, 'bad', 'Few minutes left'],
  ['a failed deployment', { vercel: vercel(1) }, 'warn', 'A deployment failed today'],
])('%s', (_, reply, level, advice) => {
  const [id] = Object.keys(reply);
  const card = buildTechCards(reply).find(service => service.id === id)!;
  expect(card).toMatchObject({ level, advice: expect.stringMatching(`^${advice || '$'}`) });
});

test('estimated minutes are marked as such', () => {
  const [, card] = buildTechCards({ github: github(10) });
  expect(card!.rows[0]!.value).toBe('10 of 2000 (estimated from run times)');
});
