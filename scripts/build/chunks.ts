import { resolve } from 'node:path';
import type { Rolldown } from 'vite';

/**
 * How the app's modules are put together. A page that needs many small files waits for a free line to the
 * server again and again; a release that changes one word of a big file sends all of it once more. So what is
 * needed together lies together, in files of about the same size.
 */

/** Everything that home's first picture needs is found from here. */
export const FIRST_PICTURE = ['src/shell/signedInApp.ts'];

/** The table that holds every page but home. */
export const PAGE_TABLE = ['src/shell/mainPages.ts'];
const TOOL_TABLE = ['src/shell/toolPages.ts'];

/** What only wide screens have. */
export const SIDEBAR = ['src/shell/Sidebar.tsx'];

/** What people see first who aren't signed in. */
export const SIGN_IN = ['src/shell/auth/AuthScreen.tsx'];
const FORGOTTEN = ['src/shell/auth/ForgotForm.tsx'];

/** What sends a name and a password. It is fetched while they are typed. */
const SIGNING_IN = ['src/core/stores/authService.ts', 'src/core/session/sessionClient.ts'];

/** What follows home's first picture at once. */
const AFTERWARDS = [
  'src/you/inbox/NotificationBell.tsx',
  'src/shell/LostLine.tsx',
  'src/core/stores/matches/clubReads.ts',
  'src/domain/clubs/stars.ts',
  'src/football/crestPixels.ts',
  'src/home/HomeSide.tsx',
  'src/core/stores/shownReads.ts',
];

/** Only for players whose pictures come with a backdrop. */
const CUT_OUTS = ['src/effects/pictures/cutOut.ts'];

/** What may open by itself over a page. It waits for a quiet moment. */
const PROMPTS = ['src/shell/PopUps.tsx', 'src/you/inbox/UnreadCount.tsx'];
const LIVE_ALERTS = ['src/match/alerts/LiveAlerts.tsx', 'src/match/alerts/RoomReminders.tsx'];

/**
 * What answers a touch, and what reports a failure. All of it comes in the first quiet moment, and so before the
 * first tap: the server may be gone by then.
 */
const ON_TOUCH = [
  'src/core/reports/errorReports.ts',
  'src/shell/quietTasks.ts',
  'src/core/stores/fxAssetNews.ts',
  'src/card/effects/CardEffects.tsx',
  'src/card/PointsWhy.tsx',
  'src/shell/sounds.ts',
  'src/card/effects/cardShine.ts',
  'src/card/effects/calmWhileScrolling.ts',
  'src/card/effects/restUnderFinger.ts',
  'src/card/effects/lockBurst.ts',
  'src/card/parts/pointerMotions.ts',
  'src/effects/sound/eventSounds.ts',
];

/** What the pages ask as soon as they are there. */
const PAGE_STORES = ['src/core/stores/pageStores.ts', 'src/core/stores/dominoClient.ts'];

/** What lets "Back" close a window, which nobody opens before the first quiet moment. */
const WINDOWS = ['src/core/ui/useBackCloses.ts'];

/** Small pages that lie together: whoever opens one of them has the others. */
const PICK_PAGES = ['src/predict/PredictPage.tsx', 'src/predict/HistoryPage.tsx'];
const COMPANY_PAGES = ['src/match/rooms/RoomsPage.tsx', 'src/predict/LeaderboardPage.tsx'];
const PLAYER_PAGES = ['src/clubs/players/PlayerPage.tsx', 'src/clubs/players/FollowedPlayers.tsx'];
const DEVICE_PAGES = [
  'src/you/settings/Settings.tsx',
  'src/you/notifications/NotificationsPage.tsx',
  'src/you/checklist/KeepWorking.tsx',
];
const MATCH_ROOM = ['src/match/room/MatchRoom.tsx'];

/** These know clubs by all their names, and find the videos that name them. */
const FOOTBALL_PAGES = [
  ...PLAYER_PAGES,
  ...MATCH_ROOM,
  'src/clubs/ClubsPage.tsx',
  'src/clubs/RecapPage.tsx',
];

/** A dominoes table: what talks, counts and ends a round follows while it is played. */
const DOMINOES = ['src/games/domino/table/game/mount.tsx'];
const DOMINO_TABLE = ['src/games/domino/table/createTable.tsx'];
const DOMINO_TALK = ['src/games/domino/table/talk/talkBook.ts'];
const DOMINO_FINALE = ['src/games/domino/table/motion/finale.ts'];

/** They prove every corner of the app, so what they need tells nothing about who needs what. */
const SYSTEM_CHECKS = ['src/health/check/checkList.ts'];

/** The clients of database and sign-in, which are never used without one another. */
const BACKEND =
  /node_modules\/(?:@firebase|idb|tslib)\/|\/src\/(?:core\/(?:database\/(?:authClient|databaseClient|backendApp|sureWrites)|session\/(?:authClient|secureSession))|domain\/base\/jsonTree)\.ts$/;

/** Source in one file. Packed, it weighs at most some 12 KB: with the page itself, that is what a changed word costs. */
const PART_BYTES = 50_000;
/** What is left over is no file of its own if it is less than this part of one. */
const SMALL_REST = 0.2;
/**
 * Browsers keep six lines to a server, so the first pictures need few files, and whoever comes for the first time
 * gets the sign-in in one piece.
 */
const FIRST_PART_BYTES: Readonly<Record<string, number>> = {
  entry: Infinity,
  'sign-in': Infinity,
  home: 68_000,
  after: Infinity,
};

type Context = Rolldown.ChunkingContext;
type Modules = ReadonlySet<string>;

const isOurs = (id: string): boolean => id.includes('/src/') && !BACKEND.test(id);

/** These modules and all that they import; whatever is imported comes before its importer. */
const reach = (starts: Iterable<string>, context: Context): Modules => {
  const seen = new Set<string>();
  const found = new Set<string>();
  const visit = (id: string): void => {
    if (seen.has(id) || !isOurs(id)) return;
    seen.add(id);
    for (const next of context.getModuleInfo(id)?.importedIds ?? []) visit(next);
    found.add(id);
  };
  for (const id of starts) visit(id);
  return found;
};

const modulesAt = (paths: readonly string[], context: Context): string[] =>
  paths.map(path => {
    const id = resolve(path);
    if (context.getModuleInfo(id)) return id;
    throw new Error(`scripts/build/chunks.ts names ${path}, which is no longer in the app.`);
  });

/** Module -> the modules loaded on demand that bring it along. */
const findUsers = (context: Context): ReadonlyMap<string, readonly string[]> => {
  const users = new Map<string, string[]>();
  const known = new Set(modulesAt(SYSTEM_CHECKS, context));
  const waiting = modulesAt(['src/main.tsx'], context);
  for (let start = waiting.pop(); start; start = waiting.pop()) {
    if (known.has(start) || !isOurs(start)) continue;
    known.add(start);
    for (const id of reach([start], context)) {
      users.set(id, [...(users.get(id) ?? []), start]);
      waiting.push(...(context.getModuleInfo(id)?.dynamicallyImportedIds ?? []));
    }
  }
  return users;
};

const openBuild = (context: Context) => {
  const users = findUsers(context);
  const from = (paths: readonly string[]): string[] => [
    ...reach(modulesAt(paths, context), context),
  ];
  const pagesIn = (table: readonly string[], without: readonly string[] = []): string[] => {
    const others = modulesAt(without, context);
    return modulesAt(table, context)
      .flatMap(id => context.getModuleInfo(id)?.dynamicallyImportedIds ?? [])
      .filter(page => !others.includes(page));
  };
  const isOnlyFor = (paths: readonly string[]) => {
    const starts = modulesAt(paths, context);
    return (id: string): boolean => (users.get(id) ?? []).every(user => starts.includes(user));
  };
  return {
    from,
    /** What nobody else needs. */
    onlyFor: (paths: readonly string[]): string[] => from(paths).filter(isOnlyFor(paths)),
    neededElsewhere: (paths: readonly string[], besides: readonly string[] = []): string[] => {
      const isOwn = isOnlyFor([...paths, ...besides]);
      return from(paths).filter(id => !isOwn(id));
    },
    /** What these pages need, if more than `others` modules loaded on demand need it. */
    shared: (pages: readonly string[], others: number): string[] =>
      [...reach(pages, context)].filter(id => (users.get(id) ?? []).length > others),
    pagesIn,
  };
};
type Build = ReturnType<typeof openBuild>;

const inFolders =
  (folders: RegExp) =>
  (id: string): boolean =>
    folders.test(id);

/**
 * The files, in the order in which they take their modules: each takes what it needs and no earlier one has.
 * So none of them waits for one that waits for it.
 */
const FILES: Readonly<Record<string, (build: Build) => readonly string[]>> = {
  // Neither of the two first pictures waits for the other's files: what both need comes with the first.
  entry: build => [...build.from(['src/main.tsx']), ...build.neededElsewhere(SIGN_IN, FORGOTTEN)],
  'sign-in': build => build.from(SIGN_IN),
  // Like lies beside like, and is packed the better for it.
  home: build => [
    ...build.from(FIRST_PICTURE).filter(inFolders(/\/src\/(domain|providers)\//)),
    ...build.from(FIRST_PICTURE),
  ],
  'signing-in': build => build.from(SIGNING_IN),
  after: build => build.from(AFTERWARDS),
  'cut-outs': build => build.from(CUT_OUTS),
  touch: build => build.from(ON_TOUCH),
  windows: build => build.from(WINDOWS),
  'page-stores': build => build.from(PAGE_STORES),
  // No page waits for what opens over it, or for what only the device's pages need.
  shared: build => [
    ...build.shared(build.pagesIn(PAGE_TABLE, [...FOOTBALL_PAGES, ...DEVICE_PAGES]), 1),
    ...build
      .shared(build.pagesIn(PAGE_TABLE, DEVICE_PAGES), 1)
      .filter(inFolders(/\/src\/core\/(ui|page)\//)),
  ],
  alerts: build => [...build.neededElsewhere(PROMPTS), ...build.neededElsewhere(DEVICE_PAGES)],
  football: build => build.shared(build.pagesIn(PAGE_TABLE, DEVICE_PAGES), 1),
  'pop-ups': build => build.from(PROMPTS),
  'live-alerts': build => build.from(LIVE_ALERTS),
  tools: build => build.shared(build.pagesIn(TOOL_TABLE), 2),
  picks: build => build.onlyFor(PICK_PAGES),
  company: build => build.onlyFor(COMPANY_PAGES),
  players: build => build.onlyFor(PLAYER_PAGES),
  device: build => build.onlyFor(DEVICE_PAGES),
  room: build => build.onlyFor(MATCH_ROOM),
  dominoes: build => build.from(DOMINOES),
  'domino-table': build => build.from(DOMINO_TABLE),
  talk: build => build.from(DOMINO_TALK),
  finale: build => build.onlyFor(DOMINO_FINALE),
  checks: build => build.onlyFor(SYSTEM_CHECKS),
};

const isStyle = (id: string): boolean => id.endsWith('.css');

/** What lies together comes together, so one sheet serves all of it. */
const stylesFirst = (modules: readonly string[]): readonly string[] => [
  ...modules.filter(isStyle),
  ...modules.filter(id => !isStyle(id)),
];

/** Module -> the file that it lies in. */
const placeModules = (context: Context): ReadonlyMap<string, string> => {
  const build = openBuild(context);
  const fileOf = new Map<string, string>();
  const bytesOf = (id: string): number => Buffer.byteLength(context.getModuleInfo(id)?.code ?? '');
  for (const [name, modulesFor] of Object.entries(FILES)) {
    const modules = [...new Set(stylesFirst(modulesFor(build)))].filter(id => !fileOf.has(id));
    const total = modules.reduce((sum, id) => sum + bytesOf(id), 0);
    const parts = Math.ceil(total / (FIRST_PART_BYTES[name] ?? PART_BYTES) - SMALL_REST) || 1;
    let before = 0;
    for (const id of modules) {
      const part = Math.floor((parts * before) / total) + 1;
      before += bytesOf(id);
      fileOf.set(id, part > 1 ? `${name}-${part}` : name);
    }
  }
  return fileOf;
};

/** The groups of one build. */
export const chunkGroups = (): Rolldown.CodeSplittingGroup[] => {
  let fileOf: ReadonlyMap<string, string> | undefined;
  const groupOf = (debugName: string, isIn: (file: string) => boolean, withImports = false) => ({
    debugName,
    name: (id: string, context: Context): string | null => {
      fileOf ??= placeModules(context);
      const file = fileOf.get(id) ?? '';
      return isIn(file) ? file : null;
    },
    test: isOurs,
    includeDependenciesRecursively: withImports,
  });
  return [
    // Brings along the library that draws the screens.
    groupOf('entry', file => file === 'entry', true),
    groupOf('first picture', file => file.replace(/-\d+$/, '') in FIRST_PART_BYTES),
    // Takes along what it imports, so it comes after the files that the first pictures need.
    { name: 'backend', test: BACKEND },
    groupOf('others', Boolean),
  ];
};

/**
 * A changed file gets a new name, and so does each that names it: nearly all of them, as pages and first files
 * name each other. So big files, and what big files name, go by names that stay, and the page's import map says
 * what these stand for. It comes before the first picture, so the many small files are left out.
 */
export const KEPT_NAMES = [
  new RegExp(`^(${Object.keys(FILES).join('|')})(-\\d+)?$`),
  /^(rolldown-runtime|backend|mainPages|toolPages|DominoPage|SlotDemo|\w+Stores?)$/,
];

/** Whoever can ask for another file already has these, except before signing in. */
const ALWAYS_THERE = /\/(?:rolldown-runtime|entry|home)-/;
const BEFORE_HOME = /\b(?:entry|sign-in)-/;

interface Host {
  hostId: string;
  hostType: 'html' | 'js';
}

/** The files to fetch for one that loads on demand: that one itself, and then whatever it waits for. */
export const filesAlong = (file: string, files: string[], { hostId, hostType }: Host): string[] => {
  if (hostType === 'html') return files;
  const [own = file, ...others] = files;
  const isMissing = (name: string) => BEFORE_HOME.test(hostId) || !ALWAYS_THERE.test(name);
  return [own, ...others.filter(isMissing)];
};
