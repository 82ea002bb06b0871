import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { chooseAction } from '../../src/games/domino/bots';
import {
  applyAction,
  legalMoves,
  makeRng,
  newSession,
  publicView,
  sessionRound,
} from '../../src/games/domino/engine';
import { playGame } from '../../src/games/domino/selfPlay';
import type { BotLevel, RoundView, TableWishes } from '../../src/games/domino/types';
import { type Figures, median } from '../figures';
import type { Job } from './workers/domino';

const MODES: Record<string, TableWishes> = {
  teams: { mode: 'teams' },
  'two alone': { mode: 'solo', seats: 2 },
  'three alone': { mode: 'solo', seats: 3 },
  'four alone': { mode: 'solo', seats: 4 },
};
const GAMES = 10_000;
const MATCHES = 2_000;
const PAIRINGS: [BotLevel, BotLevel][] = [
  ['hard', 'medium'],
  ['insane', 'hard'],
  ['insane', 'medium'],
];
/** Few enough for thousands of matches, and the same on every machine. */
const SAMPLES = 40;
const SEARCH_MS = 250;
const SHARE = 50;
const WORKER = fileURLToPath(new URL('./workers/domino.ts', import.meta.url));

/** Runs the jobs on all cores and adds up their answers. */
const runAll = async (jobs: Job[]): Promise<number> => {
  const waiting = [...jobs];
  let sum = 0;
  const work = () =>
    new Promise<void>((resolve, reject) => {
      const worker = fork(WORKER, { execArgv: ['--import', 'tsx'] });
      const next = () => {
        const job = waiting.pop();
        if (job) worker.send(job);
        else worker.disconnect();
      };
      worker.on('message', (count: number) => {
        sum += count;
        next();
      });
      worker.on('exit', code => (code ? reject(new Error('a share failed')) : resolve()));
      next();
    });
  await Promise.all(Array.from({ length: availableParallelism() }, work));
  return sum;
};

const inShares = <Rest extends object>(total: number, rest: Rest) =>
  Array.from({ length: Math.ceil(total / SHARE) }, (_, share) => ({
    ...rest,
    from: share * SHARE,
    to: Math.min(total, (share + 1) * SHARE),
  }));

/** Whole games through the referee, on one core. */
const gamesPerSecond = (cfg: TableWishes): number => {
  for (let warmUp = 0; warmUp < 200; warmUp++) playGame(cfg, warmUp);
  const start = performance.now();
  let games = 0;
  for (; performance.now() - start < 2_000; games++) playGame(cfg, games);
  return (games * 1000) / (performance.now() - start);
};

/** What a player with something to choose sees, once this many tiles are down. */
const positionAfter = (tiles: number, seed: number): RoundView | null => {
  const rng = makeRng(seed);
  let round = sessionRound({ ...newSession(), firstRound: false }, rng);
  while (round.status === 'playing') {
    const view = publicView(round, round.turn);
    if (round.chain.length >= tiles && legalMoves(round, round.turn).length > 1) return view;
    const answer = applyAction(round, round.turn, chooseAction(view, 'hard', rng)!);
    if (answer.ok) round = answer.state;
  }
  return null;
};

/** How many deals the strongest level could try in its time, were it not content with 400. */
const samplesInTime = (tiles: number): number => {
  const samples = 400;
  const times: number[] = [];
  for (let seed = 0; seed < 60; seed++) {
    const view = positionAfter(tiles, seed);
    if (!view) continue;
    const start = performance.now();
    chooseAction(view, 'insane', makeRng(seed), { samples });
    times.push(performance.now() - start);
  }
  return (samples * SEARCH_MS) / median(times);
};

/** Whole games in every mode, each step checked, and who beats whom. */
const prove = async (): Promise<Figures> => {
  const figures: Figures = {};
  for (const [name, cfg] of Object.entries(MODES)) {
    const jobs = inShares(GAMES, { kind: 'games' as const, cfg });
    figures[`dominoes games without a fault, ${name}`] = await runAll(jobs);
  }
  for (const levels of PAIRINGS) {
    const jobs = inShares(MATCHES, { kind: 'matches' as const, levels, samples: SAMPLES });
    const won = (await runAll(jobs)) / MATCHES;
    figures[`dominoes, % of matches ${levels[0]} wins against ${levels[1]}`] = won * 100;
  }
  return figures;
};

/** How fast the dominoes table plays. `BENCH_FULL=1` adds the proof, some minutes on all cores. */
export default async function domino(): Promise<Figures> {
  return {
    'dominoes games a second, hard, talk off': gamesPerSecond({ botLevel: 'hard', banter: 'off' }),
    'dominoes games a second, hard, talk on': gamesPerSecond({
      botLevel: 'hard',
      banter: 'savage',
    }),
    'dominoes samples in 250 ms, first tile': samplesInTime(0),
    'dominoes samples in 250 ms, after 14 tiles': samplesInTime(14),
    ...(process.env.BENCH_FULL ? await prove() : {}),
  };
}
