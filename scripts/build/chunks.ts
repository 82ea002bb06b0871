import type { Rolldown } from 'vite';

/**
 * How the app's modules are put together: a few files in place of a hundred small ones, each of which costs a
 * place in the queue, its headers and a dictionary of its own.
 */

/** Where the walk through what home's first picture needs begins. */
export const FIRST_PICTURE = ['src/shell/signedInApp.ts', 'src/home/NextMatchHero.tsx'];

/** What whoever is not signed in meets first. */
export const SIGN_IN = ['src/shell/auth/AuthScreen.tsx'];

/** What follows home's first picture at once. */
const AFTERWARDS = [
  'src/alerts/inbox/NotificationBell.tsx',
  'src/home/HomeSide.tsx',
  'src/core/laterStores.ts',
  'src/core/stores/roomStore.ts',
  'src/card/effects/CardEffects.tsx',
];

/** What may open by itself over a page. It waits for a quiet moment. */
const POP_UPS = [
  'src/shell/PopUps.tsx',
  'src/match/alerts/LiveAlerts.tsx',
  'src/match/alerts/RoomReminders.tsx',
];

/**
 * What answers a touch, and what reports a failure. It comes as one with the first quiet moment, and so before
 * the first tap: the server may be gone by then.
 */
const ON_TOUCH = [
  'src/core/errorReports.ts',
  'src/shell/sounds.ts',
  'src/card/effects/cardShine.ts',
  'src/card/effects/calmWhileScrolling.ts',
  'src/card/effects/lockBurst.ts',
  'src/card/parts/charge.ts',
  'src/effects/sound/eventSounds.ts',
];

/** A dominoes table: what talks, counts and ends a round follows while it is played. */
const DOMINOES = ['src/games/domino/table/game/mount.tsx'];

/** The two clients of the backend arrive by themselves. */
const OWN_FILE = /secureSession|databaseClient/;
const SOURCE = /\/src\/.*\.tsx?$/;

/** These modules and all that they import. */
const reach = (
  paths: readonly string[],
  root: string,
  context: Rolldown.ChunkingContext,
): Set<string> => {
  const found = new Set<string>();
  const visit = (module: string): void => {
    if (found.has(module) || OWN_FILE.test(module)) return;
    found.add(module);
    for (const next of context.getModuleInfo(module)?.importedIds ?? []) visit(next);
  };
  for (const path of paths) {
    const module = `${root}/${path}`;
    if (context.getModuleInfo(module)) visit(module);
    else console.warn(`scripts/build/chunks.ts names ${path}, which is no longer in the app.`);
  }
  return found;
};

type Find = (context: Rolldown.ChunkingContext, id: string) => Set<string>;

/** Walks once in a build. */
const modulesOf = (paths: readonly string[]): Find => {
  let modules: Set<string> | undefined;
  return (context, id) => {
    modules ??= reach(paths, id.slice(0, id.indexOf('/src/')), context);
    return modules;
  };
};

/** The groups of one build. A module that several of them reach lies in the first. */
export const chunkGroups = (): Rolldown.CodeSplittingGroup[] => {
  const groupOf = (name: string, priority: number, ...finds: readonly Find[]) => ({
    name: (id: string, context: Rolldown.ChunkingContext) =>
      finds.every(find => find(context, id).has(id)) ? name : null,
    debugName: name,
    test: SOURCE,
    priority,
  });
  const home = modulesOf(FIRST_PICTURE);
  return [
    { name: 'entry', test: /\.m?[jt]sx?$/, tags: ['$initial'], priority: 6 },
    // Neither of the two first pictures waits for the other's files.
    groupOf('both', 5, home, modulesOf(SIGN_IN)),
    groupOf('home', 4, home),
    groupOf('after', 3, modulesOf(AFTERWARDS)),
    groupOf('touch', 2, modulesOf(ON_TOUCH)),
    groupOf('pop-ups', 1, modulesOf(POP_UPS)),
    groupOf('dominoes', 0, modulesOf(DOMINOES)),
  ];
};
