/*
 * Proves that the domino game works on this phone and that its online table server lets the right
 * people in. The game is imported as a type here and as code inside the first check, so opening
 * the checks does not load the bundle. That check collects its problems in one list and reports
 * them together. The server check goes step by step instead and stops at the first wrong answer,
 * because each step makes sense only after the one before.
 */
import type { DominoGame as Game } from '../../../games/domino/table/DominoGame';
import { GAMES } from '../../../games/registry';
import { FOR_OWNER, fail, feature, pass, passUnless, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { reasonOf } from '../runChecks';
import { findToken, postJson, readReply } from '../serverReply';
import { tool } from '../tool';

const dominoes = tool(() => import('../../../games/domino/table/DominoGame'));

/**
 * A fixed seed gives the same deal on each run, so a failure can be repeated.
 */
const SEED = 7;
const SEATS = 4;
const HAND = 7;

/**
 * Deals one round and returns what is wrong with it; an empty list means a good deal. The first
 * message spells out 4 and 7, so it has to change along with SEATS and HAND.
 */
const dealProblems = ({ newRound, makeRng, legalMoves }: typeof Game.engine): string[] => {
  const round = newRound({ seats: SEATS }, makeRng(SEED), { first: true });
  const { hands, turn } = round;
  const problems: string[] = [];
  if (hands.length !== SEATS || hands.some(hand => hand.length !== HAND)) {
    problems.push('a deal is not 4 hands of 7');
  }
  // Four hands of 7 must give 28 different entries. One repeated tile leaves 27; a hand that is
  // one tile short does so too and then adds this problem to the one above.
  if (new Set(hands.flat()).size !== SEATS * HAND) problems.push('a tile is dealt twice');
  if (!legalMoves(round, turn).length) problems.push('the first player has no legal move');
  return problems;
};

const paceProblems = ({ PACE, create }: typeof Game.room): string[] => {
  // A missing speed is caught as well, since comparing undefined with a number is false.
  if (!(PACE && PACE.fast < PACE.normal && PACE.normal < PACE.slow)) {
    return ['the game speed setting is missing'];
  }
  const table = create({ id: 'chk', host: { uid: 'a', name: 'A' } }, 0);
  return table.cfg.pace === 'normal' ? [] : ['a new table does not start at Normal speed'];
};

const loadGame = async (): Promise<CheckAnswer> => {
  try {
    // The cast makes each part optional, so that a bundle lacking its engine or room is reported
    // by name instead of breaking the check.
    const { DominoGame } = (await dominoes()) as { DominoGame?: Partial<typeof Game> };
    // Each part adds its own problem, so one run can name several. An exception while dealing or
    // creating a table also lands in the catch below and reads as a failed load.
    const problems = [
      ...(typeof DominoGame?.mount === 'function' ? [] : ['the game did not load (no mount)']),
      ...(DominoGame?.engine ? dealProblems(DominoGame.engine) : ['the rules engine is missing']),
      ...(DominoGame?.room ? paceProblems(DominoGame.room) : ['the game speed setting is missing']),
      ...(GAMES.some(({ id }) => id === 'domino') ? [] : ['Domino is missing from the games list']),
    ];
    return passUnless(
      problems,
      'the game bundle loads, a 4-player deal gives 7 different tiles each, the first player has a move, and the speed setting exists (new tables start at Normal)',
    );
  } catch (error) {
    return fail(`the game did not load: ${reasonOf(error, 160)}`);
  }
};

/**
 * The same request goes out with and without a token, so the sign-in is the one difference between
 * the two answers.
 */
const MINE = { action: 'mine' };

const tryTableServer = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const ping = await ctx.fetch('/api/domino?ping=1');
  if (ping.status !== 200) {
    return fail(
      `The Domino server answered HTTP ${ping.status} to a ping (404 = not deployed, 500 = the game code did not ship with it).`,
    );
  }
  // A reply that can't be used counts as an empty one and fails on the next line.
  const { ok, engine, stage } = (await readReply(ping)) ?? {};
  if (!ok || !engine) {
    return fail('The Domino server answered but the game code is not inside it.');
  }
  // Sent without a token on purpose. Any status but 401 fails, even 403 or 500.
  const { status: stranger } = await ctx.fetch('/api/domino', postJson(MINE));
  if (stranger !== 401) {
    return fail(`Without a sign-in /api/domino answered HTTP ${stranger} (it must refuse: 401).`);
  }
  const token = await findToken(ctx);
  // Only a warning: the steps so far have passed, and just the signed-in side remains untested.
  if (!token) {
    return warn(
      `Server deployed (stage ${stage}) and a stranger is refused. Sign in securely (Settings) to test the signed-in side too.`,
    );
  }
  const { status } = await ctx.fetch('/api/domino', postJson(MINE, token));
  return status === 200
    ? pass(
        `Server deployed with the game code (stage ${stage}), a stranger is refused (401), and you are let in. Nothing was saved.`,
      )
    : fail(`A signed-in owner got HTTP ${status} from /api/domino (expected 200).`);
};

export default [
  feature({
    id: 'dominoLoads',
    label:
      'Domino: the game code loads on this phone, deals a fair hand and has its game speed setting',
    run: loadGame,
  }),
  feature({
    ...FOR_OWNER,
    id: 'dominoServer',
    label:
      'Domino online: the table server is deployed with the game code, refuses a stranger, and a signed-in owner is let in (admin)',
    fix: 'If the first line says 404 or 500: the new server file is not deployed yet (Vercel > Deployments). If it says the database refused: publish database.rules.stage5-domino.json in Firebase > Realtime Database > Rules.',
    ...asking(tryTableServer),
  }),
] satisfies SystemCheckDef[];
