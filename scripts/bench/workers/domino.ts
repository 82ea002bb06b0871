import { chooseAction, learn } from '../../../src/games/domino/bots';
import {
  applyAction,
  makeRng,
  newSession,
  publicView,
  sessionAdvance,
  sessionOnRoundEnd,
  sessionRound,
} from '../../../src/games/domino/engine';
import { playGame } from '../../../src/games/domino/selfPlay';
import type { BotLevel, BotMemory, TableWishes } from '../../../src/games/domino/types';

/** One share of the dominoes bench, so that it can use every core. */

export type Job =
  | { kind: 'games'; cfg: TableWishes; from: number; to: number }
  | { kind: 'matches'; levels: [BotLevel, BotLevel]; samples: number; from: number; to: number };

/** Plays one match in teams and answers the side that won it. */
const playMatch = (levels: [BotLevel, BotLevel], samples: number, seed: number): number => {
  const rng = makeRng(seed);
  const memory: BotMemory = {};
  let session = newSession();
  while (session.matchWins.every(won => won === 0)) {
    let round = sessionRound(session, rng);
    while (round.status === 'playing') {
      const seat = round.turn;
      const level = levels[round.teamOf[seat]!]!;
      const options = { memory, samples };
      const action = chooseAction(publicView(round, seat), level, rng, options)!;
      const answer = applyAction(round, seat, action);
      if (!answer.ok) throw new Error(`match ${seed}: ${answer.error}`);
      round = answer.state;
    }
    for (let seat = 0; seat < round.n; seat++) learn(memory, publicView(round, seat));
    session = sessionOnRoundEnd(session, round.result!);
    if (session.phase === 'gameOver') session = sessionAdvance(session);
  }
  return session.matchWins.indexOf(1);
};

/** Games played without a fault, or matches won by the first of the two levels. */
const run = (job: Job): number => {
  let count = 0;
  for (let seed = job.from; seed < job.to; seed++) {
    if (job.kind === 'games') {
      playGame(job.cfg, seed);
      count += 1;
    } else {
      // They change sides from match to match, so that neither gains from the seating.
      const swapped = seed % 2 === 1;
      const levels = swapped ? ([...job.levels].reverse() as [BotLevel, BotLevel]) : job.levels;
      if (playMatch(levels, job.samples, seed) === (swapped ? 1 : 0)) count += 1;
    }
  }
  return count;
};

process.on('message', (job: Job) => process.send?.(run(job)));
