import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import type { Order } from '../../backend/testAttacks';
import { type Figures, median } from '../figures';
import { type Client, connect } from './strangers/client';
import type { Usage } from './strangers/server';

const MB = 1024 * 1024;
const LEAGUES = [2021, 2014, 2019];
const PUPILS = 100;
const CROWD = 900;
const AT_A_TIME = 50;
const ATTACK_MS = 4000;
/** Everything is measured this many times, and the median counts. */
const ROUNDS = 3;

const STRANGER = '203.0.113.1';
const NEWCOMER = '203.0.113.2';
const SCHOOL = '203.0.113.3';
const KNOWN = '203.0.113.4';

/** Longest waits of everybody beside an attack, in ms, and what the server needed for it. */
interface Notice {
  known: number;
  newcomer: number;
  neighbour: number;
  school: number;
  /** In MB. */
  memory: number;
  /** Longest piece of work, in ms of processor time. */
  stretch: number;
}

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

const run = (file: string, ...options: string[]): ChildProcess =>
  fork(fileURLToPath(new URL(file, import.meta.url)), {
    execArgv: ['--import', 'tsx', ...options],
  });

const told = async <T>(program: ChildProcess): Promise<T> => {
  const [message] = await once(program, 'message');
  return message as T;
};

const timed = async (work: () => Promise<unknown>): Promise<number> => {
  const start = performance.now();
  await work();
  return performance.now() - start;
};

/** What strangers can do to others, in a whole season. Everybody has an address of their own. */
export default async function strangers(): Promise<Figures> {
  const server = run('strangers/server.ts');
  const port = await told<number>(server);
  const origin = `http://localhost:${port}`;
  const attacker = run('../../backend/testAttacks.ts');
  await told(attacker);

  const usage = (): Promise<Usage> => {
    server.send('usage');
    return told(server);
  };

  const post = async (path: string, body: object): Promise<Record<string, string>> => {
    const answer = await fetch(origin + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-Forwarded-For': KNOWN },
      body: JSON.stringify(body),
    });
    return (await answer.json()) as Record<string, string>;
  };

  const signIn = async (name: string): Promise<string> => {
    const { token } = await post('/api/session', { username: name, password: name });
    const call = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
    return (await post(call, { token })).idToken!;
  };

  const readMatches = (client: Client): Promise<unknown> =>
    Promise.all(LEAGUES.map(league => client.ask('g', { p: `/cache_v2/fixtures/${league}` })));

  const openApp = async (address: string, cred?: string): Promise<void> => {
    const client = await connect(port, address);
    if (cred) await client.ask('auth', { cred });
    await client.ask('q', { p: '/app_data/branding' });
    await client.ask('q', { p: '/cache_v2/live' });
    await readMatches(client);
    client.close();
  };

  /** The longest that anybody waited who did it again and again, in ms. */
  const longest = async (work: () => Promise<unknown>, isOver: () => boolean): Promise<number> => {
    let most = 0;
    while (!isOver()) {
      most = Math.max(most, await timed(work));
      await pause(10);
    }
    return most;
  };

  /** What others notice while a stranger does something, or nothing. */
  const beside = async (attack?: Order['attack']): Promise<Notice> => {
    let isDone = false;
    const isOver = (): boolean => isDone;
    if (attack) attacker.send({ attack, address: STRANGER, origin, ms: ATTACK_MS } satisfies Order);
    void (attack ? told(attacker) : pause(ATTACK_MS)).then(() => {
      isDone = true;
    });
    let memory = 0;
    let stretch = 0;
    const watchServer = async (): Promise<void> => {
      await usage();
      while (!isDone) {
        await pause(100);
        const now = await usage();
        memory = Math.max(memory, (now.memory - atStart.memory) / MB);
        stretch = Math.max(stretch, now.longest);
      }
    };
    let saved = 0;
    const save = (): Promise<unknown> =>
      anna.ask('p', { p: '/app_data/users/Anna/lastCheck', d: ++saved });
    const [known, newcomer, neighbour, school] = await Promise.all([
      longest(save, isOver),
      longest(() => openApp(NEWCOMER), isOver),
      longest(() => openApp(STRANGER), isOver),
      pause(ATTACK_MS / 2).then(() => timed(openSchool)),
      watchServer(),
    ]);
    // Its lines are still closing.
    await pause(1000);
    return { known, newcomer, neighbour, school, memory, stretch };
  };

  const atStart = await usage();
  const names = Array.from({ length: PUPILS }, (_, n) => `Pupil${n}`);
  server.send(['Anna', ...names]);
  await told(server);
  const anna = await connect(port, KNOWN);
  await anna.ask('auth', { cred: await signIn('Anna') });
  const pupils = await Promise.all(names.map(signIn));

  const openSchool = (): Promise<unknown> => Promise.all(pupils.map(cred => openApp(SCHOOL, cred)));

  const figures: Figures = {};
  const measure = async (name: string, attack?: Order['attack']): Promise<void> => {
    const rounds: Notice[] = [];
    for (let round = 0; round < ROUNDS; round++) rounds.push(await beside(attack));
    const middle = (field: keyof Notice): number => median(rounds.map(round => round[field]));
    Object.assign(figures, {
      [`${name}: a save takes at most, ms`]: { is: middle('known'), most: 250 },
      [`${name}: a newcomer has the first matches after, ms`]: {
        is: middle('newcomer'),
        most: 1000,
      },
      [`${name}: behind the stranger's own address, ms`]: { is: middle('neighbour'), most: 1000 },
      [`${name}: a school of 100, all at once, ms`]: middle('school'),
      [`${name}: longest piece of work, processor ms`]: { is: middle('stretch'), most: 250 },
      [`${name}: memory, MB`]: { is: middle('memory'), most: 300 },
    });
  };

  try {
    const before = await usage();
    const crowdMs = await timed(async () => {
      for (let n = 0; n < CROWD; n += AT_A_TIME) {
        await Promise.all(Array.from({ length: AT_A_TIME }, () => openApp(SCHOOL)));
      }
    });
    const crowdCpu = (await usage()).cpu - before.cpu;

    await measure('calm');
    await measure('150 lines read all', 'many lines that read all matches again and again');
    await measure('300 lines ask together', 'many lines that ask together');
    await measure('600 lines read nothing', 'many lines that read nothing');
    const reader = run('strangers/journal.ts', '--max-old-space-size=384');
    // Without an answer it has ended for want of memory.
    const journalMs = await Promise.race([
      told<number>(reader),
      once(reader, 'exit').then(() => Number.NaN),
    ]);
    return {
      ...figures,
      '900 people, 50 at a time, ms': crowdMs,
      'processor time for each of them, ms': crowdCpu / CROWD,
      'a journal of 2.2 GB opens with 384 MB after, ms': { is: journalMs, most: 60_000 },
    };
  } finally {
    anna.close();
    attacker.kill();
    server.disconnect();
    await once(server, 'exit');
  }
}
