import { type ChildProcess, fork } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Order } from './testAttacks';
import { PASSWORD, startTestBackend, type TestBackend, type TestClient } from './testBackend';

const ATTACK_MS = 600;
const CALM_MS = 250;
/** What an attack may add to the longest wait. */
const LONGEST_WAIT_MS = 250;
const MB = 1024 * 1024;
const MOST_MEMORY = 200 * MB;

let backend: TestBackend;
let honest: TestClient;
let attacker: ChildProcess;
let token: string;
let folder: string;

const match = (id: number) => ({
  id,
  utcDate: '2027-03-06T15:00:00Z',
  status: 'TIMED',
  homeTeam: { id: id * 2, name: 'Home'.padEnd(150, '.') },
  awayTeam: { id: id * 2 + 1, name: 'Away'.padEnd(150, '.') },
});

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-page-'));
  await mkdir(join(folder, 'assets'));
  await writeFile(join(folder, 'assets/big.js'), 'x'.repeat(MB));
  backend = await startTestBackend({ pageFolder: folder });
  const leagues = [2001, 2002, 2014, 2019, 2021, 9001];
  await backend.database.write(
    'cache_v2/fixtures',
    Object.fromEntries(
      leagues.map(id => [
        id,
        { data: Array.from({ length: 300 }, (_, place) => match(id * 1000 + place)) },
      ]),
    ),
  );
  honest = await backend.client('Anna');
  const mallory = await backend.client('Mallory');
  token = await mallory.auth.currentUser!.getIdToken();
  const tsx = pathToFileURL(createRequire(import.meta.url).resolve('tsx')).href;
  const program = fileURLToPath(new URL('testAttacks.ts', import.meta.url));
  attacker = fork(program, { execArgv: ['--import', tsx] });
  await playUntilHeard();
});
afterAll(async () => {
  attacker.kill();
  await backend.end();
  await rm(folder, { recursive: true });
});

/**
 * How long this process has stood in line for a processor until now, in ms: whoever keeps the machine busy is to
 * blame for that, not the attack. Only Linux tells.
 */
const timeInLine = (): number => {
  if (process.platform !== 'linux') return 0;
  const [, nanoseconds] = readFileSync('/proc/thread-self/schedstat', 'utf8').split(' ');
  return Number(nanoseconds) / 1e6;
};

/** What a player does all the time; answers the longest that any of it took. */
const playUntil = async (isOver: () => boolean): Promise<number> => {
  let longest = 0;
  const timed = async (work: () => Promise<unknown>): Promise<void> => {
    const start = performance.now() - timeInLine();
    await work();
    longest = Math.max(longest, performance.now() - timeInLine() - start);
  };
  for (let count = 1; !isOver(); count++) {
    await timed(() => honest.write('app_data/users/Anna/lastCheck', count));
    await timed(() => honest.read('cache_v2/fixtures/2021/data/0'));
    await timed(() => fetch(`${backend.origin}/version.json`));
    await timed(() => backend.post('/api/session', { username: 'Anna', password: PASSWORD }));
    await new Promise(done => setTimeout(done, 5));
  }
  return longest;
};

const playUntilHeard = async (): Promise<number> => {
  let isHeard = false;
  attacker.once('message', () => {
    isHeard = true;
  });
  return playUntil(() => isHeard);
};

test.each<Order['attack']>([
  'asking for everything',
  'answers that nobody takes',
  'many lines that read all matches again and again',
  'many lines that ask together',
  'many lines that read nothing',
  'messages without an end',
  'keys of 10 KB',
  'many small writes',
  'sign-in names of 60 KB',
  'one file in a thousand spellings',
  'files that nobody takes',
  'thousands of requests in one breath',
  'new accounts',
  'comparing what one may not write',
])('%s: others hardly notice', { retry: 2 }, async attack => {
  // A busy machine makes people wait even without an attack.
  let calm: number;
  do {
    const calmUntil = Date.now() + CALM_MS;
    calm = await playUntil(() => Date.now() > calmUntil);
  } while (calm > LONGEST_WAIT_MS);
  const before = process.memoryUsage().rss;
  attacker.send({ attack, origin: backend.origin, token, ms: ATTACK_MS } satisfies Order);
  const longest = await playUntilHeard();
  expect(longest - calm).toBeLessThan(LONGEST_WAIT_MS);
  expect(process.memoryUsage().rss - before).toBeLessThan(MOST_MEMORY);
});
