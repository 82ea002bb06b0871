/*
 * Proves the games area through one check that joins the problem sentences of four probes and
 * hands the list to passUnless. Two probes read the real GAMES registry, one works on a scoped
 * store over a fresh in-memory database, and one builds table chat ids. Each probe returns plain
 * strings, and an empty array means it found nothing to report. The probes share no state, so a
 * new rule only needs another sentence in one of the lists.
 */
import { createGameStore, type GameStore } from '../../../core/stores/gameStore';
import type { Viewer } from '../../../domain/app/pages';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { tableRoomId } from '../../../games/gameHost';
import {
  canOpenGame,
  GAME_STAGES,
  GAMES,
  hasVisibleGames,
  isGameVisible,
  visibleGames,
} from '../../../games/registry';
import { feature, passUnless } from '../answers';
import type { SystemCheckDef } from '../check';

const PLAYER: Viewer = { isOwner: false, roles: [] };
const HELPER: Viewer = { isOwner: false, roles: ['photo'] };
const OWNER: Viewer = { isOwner: true, roles: [] };

/** How far the sample database's clock runs ahead of this device's. */
const AHEAD_MS = 1000;
/**
 * The two clocks are read one after the other, so their difference is rarely exact. With AHEAD_MS
 * at 1000, anything from 950 to 1050 is accepted.
 */
const CLOCK_LEEWAY_MS = 50;
/**
 * 40,000 characters, well over the 32 KB limit that the success text promises.
 */
const TOO_BIG = 'x'.repeat(40_000);
const OUTSIDE = [
  '',
  '../users/Ostrand',
  'a//b',
  'a/./b',
  'x/$y',
  'a.b',
  `tables/${'k/'.repeat(9)}`,
];

/**
 * The await stays inside the try, so a direct throw and a rejected promise both count as a
 * refusal.
 */
const isRefused = async (act: () => unknown): Promise<boolean> => {
  try {
    await act();
    return false;
  } catch {
    return true;
  }
};

const registryProblems = (): string[] => {
  const seen = new Set<string>();
  // Only the second and later uses of an id are reported, because the set is asked before the id
  // is added. The stage rule fails when both sides are equal: "soon" with code gives true ===
  // true, and "live" without code gives false === false.
  return GAMES.flatMap(({ id, title, stage, players, load }) => {
    const isTwice = seen.has(id);
    seen.add(id);
    // If players is not a pair, both values are undefined, the comparison is false, and the game
    // is reported as missing its player count.
    const [least, most] = Array.isArray(players) ? players : [];
    return [
      isTwice && `"${id}" is listed twice`,
      !GAME_STAGES.includes(stage) && `"${id}" has an unknown stage`,
      (stage === 'soon') === Boolean(load) && `"${id}": stage "${stage}" and its code do not agree`,
      !(title && least! <= most!) && `"${id}" is missing its title or player count`,
    ].filter(problem => problem !== false);
  });
};

const visibilityProblems = (): string[] =>
  [
    visibleGames(PLAYER).some(({ stage }) => stage !== 'live') &&
      'a player can see a game that is not live',
    visibleGames(HELPER).some(({ stage }) => stage === 'dev' || stage === 'soon') &&
      'a helper can see a developer game',
    visibleGames(OWNER).length !== GAMES.length && 'the owner cannot see every game',
    GAMES.some(game => canOpenGame(game, OWNER) && !game.load) &&
      'a game with no code can be opened',
    GAMES.some(({ stage }) => stage === 'live') !== hasVisibleGames(PLAYER) &&
      'the Games menu item does not follow the live games',
    isGameVisible(null, OWNER) && 'an unknown game is visible',
  ].filter(problem => problem !== false);

/**
 * A count that does not exist yet is taken as 0, so two calls give 1 and then 2. Any other total
 * means a step was lost or repeated.
 */
const countUp = (store: GameStore): Promise<unknown> =>
  store.transact('tables/t1/count', current => (Number(current) || 0) + 1);

const storageProblems = async (): Promise<string[]> => {
  const database = createMemoryAdapter(null, AHEAD_MS);
  const stores = createGameStore(database);
  const store = stores.scope('demo');
  const ahead = store.now() - Date.now();
  await store.set('tables/t1/seats/0', { at: store.now() });
  await countUp(store);
  await countUp(store);
  const count = await store.get('tables/t1/count');
  const { writes } = database;
  // every() is true for an empty list, so the length test is needed to prove that something was
  // written at all.
  const staysInside =
    writes.length > 0 && writes.every(({ path }) => path.startsWith('app_data/games/demo/'));

  const accepted: string[] = [];
  for (const path of OUTSIDE) {
    if (!(await isRefused(() => store.get(path)))) accepted.push(`path "${path}" was accepted`);
  }
  const refusesBig = await isRefused(() => store.set('tables/t1/blob', TOO_BIG));
  return [
    count !== 2 && 'the safe step did not add up',
    !staysInside && 'a game wrote outside its own corner',
    ...accepted,
    !refusesBig && 'a 40 KB write was accepted',
    Math.abs(ahead - AHEAD_MS) > CLOCK_LEEWAY_MS && "the game clock ignores the database's clock",
    !(await isRefused(() => stores.scope('../x'))) && 'a game id with .. was accepted',
  ].filter(problem => problem !== false);
};

const chatIdProblems = async (): Promise<string[]> => {
  const problems: string[] = [];
  try {
    // The second id uses a 12-letter game and a 24-letter table: "g-", 12, "-" and 24 make 39
    // characters, just under the 40 allowed.
    const isRight =
      tableRoomId('domino', 'T-1_a') === 'g-domino-T-1_a' &&
      tableRoomId('abcdefghijkl', 'a'.repeat(24)).length <= 40;
    if (!isRight) problems.push('a table chat id is wrong');
  } catch {
    problems.push('a valid table was refused');
  }
  if (!(await isRefused(() => tableRoomId('domino', 'a/b')))) {
    problems.push('a table id with / was accepted');
  }
  return problems;
};

export default [
  feature({
    id: 'gamesSlot',
    label:
      'Games slot: each person sees only the games their stage allows, a game can only save inside its own corner, table chat ids are valid',
    run: async () =>
      passUnless(
        [
          ...registryProblems(),
          ...visibilityProblems(),
          ...(await storageProblems()),
          ...(await chatIdProblems()),
        ],
        `${GAMES.length} games listed; each person sees only what the stage allows; saving stays in app_data/games/<id>/, refuses paths that leave it and writes over 32 KB; table chat ids are valid`,
      ),
  }),
] satisfies SystemCheckDef[];
