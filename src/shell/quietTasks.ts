import { type Preloadable, preloadWhenIdle } from '../core/loading/preloadWhenIdle';
import { untouchedFor } from '../core/loading/untouched';
import { learnKeys } from '../core/pictures/blobCache';
import type { Services } from '../core/services';
import { type Viewer, visiblePages, WARM } from '../domain/app/pages';
import type { Stop } from '../domain/base/dbAdapter';
import { MINUTE_MS } from '../domain/base/time';
import { ACTIVE_LEAGUES } from '../domain/match/leagues';
import { syncFxAssets } from '../effects/fxAssets';
import { hasVisibleGames, visibleGames } from '../games/registry';
import { askAhead } from './askAhead';
import { PAGES, warmPages } from './pages';
import { syncCustomSounds } from './sounds';

/** What a signed-in page does from its first quiet moment on. Each task answers how to end it. */

const together =
  (stops: readonly Stop[]): Stop =>
  () => {
    for (const stop of stops) stop();
  };

/**
 * The owner's clips weigh more than anything else that comes over the database's line, and whatever is asked
 * meanwhile waits behind them. So each is fetched while nobody does anything.
 */
const REST_MS = 20_000;
const LONGEST_WAIT_MS = 3 * MINUTE_MS;

export const syncUploads = ({ sounds, fxAssets }: Services): Stop =>
  together([
    syncFxAssets(fxAssets),
    syncCustomSounds({
      subscribe: sounds.subscribe,
      fetchData: (slot, version) =>
        sounds.fetchData(slot, version, () => untouchedFor(REST_MS, LONGEST_WAIT_MS)),
    }),
  ]);

export const moveQuietHours = (
  { repo }: Pick<Services, 'repo'>,
  name: string,
  tz: number,
): Stop => {
  const move = async (): Promise<void> => {
    // What this device remembers of the account may be old.
    const { quiet, notifPrefs } = (await repo.fetchFollowed(name)) ?? {};
    const stored = { 'quiet/tz': quiet?.tz, 'notifPrefs/quiet/tz': notifPrefs?.quiet?.tz };
    const moved = Object.entries(stored).filter(([, zone]) => zone !== undefined && zone !== tz);
    await repo.patchUser(name, Object.fromEntries(moved.map(([path]) => [path, tz])));
  };
  move().catch(() => {});
  return () => {};
};

/** What clubs and recaps ask first. */
const firstAnswers = ({ matches }: Services): Preloadable => ({
  preload: async () => {
    await Promise.all([matches.fetchStandings(ACTIVE_LEAGUES[0]!.id), matches.fetchSourceFeeds()]);
  },
});

/** The other pages that this person may open, games included. Most of them are in files that are there by then. */
const otherPages = (viewer: Viewer): Preloadable[] => {
  const pages = visiblePages({ ...viewer, seesGames: hasVisibleGames(viewer) }, null);
  const others = pages.filter(({ id }) => !WARM.some(warm => warm === id));
  const games = visibleGames(viewer).map(({ load }) => ({
    preload: async () => void (await load?.()),
  }));
  return [...others.flatMap(({ id }) => PAGES[id] ?? []), ...games];
};

/** Fetches what the first visit of another page would wait for. */
export const fetchPages = (services: Services, viewer: Viewer): Stop => {
  void learnKeys();
  // Side by side: each list loads one thing after another, and so waits for the line more than it uses it.
  const lists = [
    [firstAnswers(services)],
    warmPages(),
    // These weigh most, and open from home.
    [PAGES.room!],
    [PAGES.clubs!],
    otherPages(viewer),
  ];
  return together([askAhead(services, viewer), ...lists.map(list => preloadWhenIdle(list))]);
};
