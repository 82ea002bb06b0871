import { resolve } from 'node:path';
import type { Rolldown } from 'vite';

/**
 * How the app's modules are put together: a few files in place of a hundred small ones, each of which costs a
 * place in the queue, its headers and a dictionary of its own.
 */

/** Where the walk through what home's first picture needs begins. */
export const FIRST_PICTURE = ['src/shell/signedInApp.ts'];

/** The table that a page other than home is found in. */
export const PAGE_TABLE = ['src/shell/mainPages.ts'];

/** What only wide screens have. */
export const SIDEBAR = ['src/shell/Sidebar.tsx'];

/** What whoever is not signed in meets first. */
export const SIGN_IN = ['src/shell/auth/AuthScreen.tsx'];

/** What follows home's first picture at once. */
const AFTERWARDS = [
  'src/you/inbox/NotificationBell.tsx',
  'src/core/stores/matches/readTeam.ts',
  'src/effects/pictures/backdrop.ts',
  'src/effects/pictures/cutOut.ts',
  'src/football/crestPixels.ts',
  'src/home/HomeSide.tsx',
  'src/core/stores/shownReads.ts',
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
  'src/core/reports/errorReports.ts',
  'src/shell/sounds.ts',
  'src/card/effects/cardShine.ts',
  'src/card/effects/calmWhileScrolling.ts',
  'src/card/effects/restUnderFinger.ts',
  'src/card/effects/lockBurst.ts',
  'src/card/parts/charge.ts',
  'src/effects/sound/eventSounds.ts',
];

/** The pages of football: a dozen small files for each would wait for one another on a slow line. */
const CLUB_PAGES = [
  'src/clubs/ClubsPage.tsx',
  'src/clubs/FixturesPage.tsx',
  'src/clubs/RecapPage.tsx',
  'src/core/stores/matches/rareReads.ts',
];
const PICK_PAGES = [
  'src/predict/PredictPage.tsx',
  'src/predict/HistoryPage.tsx',
  'src/predict/LeaderboardPage.tsx',
  'src/match/rooms/RoomsPage.tsx',
];

/** A dominoes table: what talks, counts and ends a round follows while it is played. */
const DOMINOES = ['src/games/domino/table/game/mount.tsx'];

/** The clients of database and sign-in, which are never used without one another. */
const BACKEND =
  /node_modules\/(?:@firebase|idb|tslib)\/|\/src\/(?:core\/(?:database\/(?:databaseClient|backendApp)|session\/(?:authClient|secureSession))|domain\/base\/jsonTree)\.ts$/;
const SOURCE = /\/src\/.*\.tsx?$/;

/** These modules and all that they import. */
const reach = (paths: readonly string[], context: Rolldown.ChunkingContext): Set<string> => {
  const found = new Set<string>();
  const visit = (module: string): void => {
    if (found.has(module) || BACKEND.test(module)) return;
    found.add(module);
    for (const next of context.getModuleInfo(module)?.importedIds ?? []) visit(next);
  };
  for (const path of paths) {
    const module = resolve(path);
    if (context.getModuleInfo(module)) visit(module);
    else console.warn(`scripts/build/chunks.ts names ${path}, which is no longer in the app.`);
  }
  return found;
};

type Find = (context: Rolldown.ChunkingContext) => Set<string>;

/** Walks once in a build. */
const modulesOf = (paths: readonly string[]): Find => {
  let modules: Set<string> | undefined;
  return context => {
    modules ??= reach(paths, context);
    return modules;
  };
};

/** The groups of one build. A module that several of them reach lies in the first. */
export const chunkGroups = (): Rolldown.CodeSplittingGroup[] => {
  const groupOf = (name: string, priority: number, ...finds: readonly Find[]) => ({
    name: (id: string, context: Rolldown.ChunkingContext) =>
      finds.every(find => find(context).has(id)) ? name : null,
    debugName: name,
    test: SOURCE,
    priority,
  });
  const home = modulesOf(FIRST_PICTURE);
  const signIn = modulesOf(SIGN_IN);
  const start = modulesOf(['src/main.tsx']);
  return [
    {
      // Neither of the two first pictures waits for the other's files: what both need comes with the first.
      name: (id, context) =>
        start(context).has(id) || (home(context).has(id) && signIn(context).has(id))
          ? 'entry'
          : null,
      debugName: 'entry',
      priority: 6,
    },
    groupOf('home', 5, home),
    // Takes along what it imports, so it comes after those that the first pictures need.
    { name: 'backend', test: BACKEND, priority: 4 },
    groupOf('sign-in', 4, signIn),
    groupOf('after', 3, modulesOf(AFTERWARDS)),
    groupOf('touch', 2, modulesOf(ON_TOUCH)),
    groupOf('pop-ups', 1, modulesOf(POP_UPS)),
    groupOf('picks', 1, modulesOf(PICK_PAGES)),
    groupOf('clubs', 0, modulesOf(CLUB_PAGES)),
    groupOf('dominoes', 0, modulesOf(DOMINOES)),
  ];
};

/**
 * A changed file gets a new name, and so does each that names it: nearly all of them, as pages and first files
 * name each other. So big files, and what big files name, go by names that stay, and the page's import map says
 * what these stand for. It comes before the first picture, so the many small files are left out.
 */
export const KEPT_NAMES =
  /^(rolldown-runtime|entry|home|backend|after|touch|pop-ups|picks|clubs|dominoes|mainPages|toolPages|DominoPage|SlotDemo|MatchRoom|SystemCheck|\w+Stores?)$/;

/** Whoever can ask for another file already has these. */
const ALWAYS_THERE = /\/(?:entry|home|after|backend)-/;

/**
 * The files to fetch along with one that loads on demand, so that they don't come one after another. It is the
 * first of them itself.
 */
export const filesAlong = (
  _: string,
  files: string[],
  { hostType }: { hostType: 'html' | 'js' },
): string[] =>
  hostType === 'html' ? files : files.filter((name, place) => !place || !ALWAYS_THERE.test(name));
