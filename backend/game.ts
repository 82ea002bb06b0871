import { setFlagsFromString } from 'node:v8';
import { createGameClock } from './base/clock';
import { androidApp } from './football/records/androidApp';
import { createLinks } from './football/records/links';
import { rememberReads } from './jobs/readMemory';
import { startSchedule } from './jobs/schedule';
import { openUpkeep, type Upkeep } from './jobs/upkeep';
import { renewPasswords, type SignIn } from './opening/people';
import { editorPage } from './pictures/editor';
import { createMediaLibrary } from './pictures/mediaLibrary';
import { newsPages } from './pictures/newsPages';
import { createPictures } from './pictures/pictures';
import { createVideoPages } from './pictures/videoPages';
import { createAlerts } from './push/alerts';
import { openSeason, type Season } from './season';
import { type Backend, type BackendOptions, createBackend } from './server';

/**
 * A season leaves a little garbage behind, but does so all year. When that is collected early, it takes hardly more
 * memory than on the first day; otherwise the heap first grows to four times what is in use.
 */
setFlagsFromString('--heap-growing-percent=50');

export interface GameOptions extends Omit<BackendOptions, 'clock' | 'pictures' | 'fetchVideos'> {
  /** The same seed and clock give the same season; without one, results are secret. A stored season keeps its seed. */
  seed?: number;
  /** Game time at the start, in ms; the real time when missing. */
  startAt?: number;
  /** Game seconds in a real second. With 0, time moves by `setNow` and `advance` alone. */
  speed?: number;
}

/** A backend with a season in it. */
export interface Game extends Backend {
  season: Season;
  upkeep: Upkeep;
  /** Fresh passwords of the named accounts, the player `demo` first. */
  people: readonly SignIn[];
  /** Jumps forward. Everything that happened until then has been written when it resolves. */
  setNow(ms: number): Promise<void>;
  advance(ms: number): Promise<void>;
}

/** Opens the backend with a season that is complete before the first request gets an answer. */
export const createGame = async ({
  seed,
  startAt,
  speed,
  ...options
}: GameOptions): Promise<Game> => {
  const clock = createGameClock(startAt, speed);
  let season: Season | undefined;
  let upkeep: Upkeep | undefined;
  const pictures = createPictures(() => season!.football);
  const videoPages = createVideoPages(() => season!.videoSite);
  const mediaLibrary = createMediaLibrary(text => backend.findPictures(text));
  const backend = await createBackend({
    ...options,
    clock: clock.now,
    pictures: async (request, device) =>
      (await pictures(request, device)) ??
      (await videoPages(request, device)) ??
      (await mediaLibrary(request)) ??
      newsPages(request) ??
      editorPage(request),
    fetchVideos: () => upkeep!.fetchVideos(),
  });
  const { database, accounts, push, leaderboard, counts, connections, origin } = backend;
  const ticking = rememberReads(database, counts);
  const alerts = createAlerts(ticking, push);
  try {
    const people = await renewPasswords(accounts);
    const played = await openSeason({
      database: ticking,
      clock: clock.now,
      origin,
      seed,
      leaderboard,
      // Even if alerts fail, the picks are settled.
      tell: ({ now }) =>
        alerts.tell(now).catch(error => {
          upkeep?.noteFailure('alerts');
          console.error('People were not told:', error);
        }),
    });
    season = played;
    await database.write('cache_v2/meta/appversion', androidApp(createLinks(origin)));
    const kept = await openUpkeep({
      dataDir: options.dataDir,
      database,
      clock: clock.now,
      push,
      counts,
      connections,
      season: played,
    });
    upkeep = kept;
    backend.start();
    const tick = (): Promise<void> => kept.tick(played.catchUp);
    const stopSchedule = startSchedule(clock, played.isPlaying, tick);
    const setNow = async (ms: number): Promise<void> => {
      clock.set(ms);
      await tick();
      await kept.settled();
      await backend.tables.catchUp();
    };
    return {
      ...backend,
      season: played,
      upkeep: kept,
      people,
      setNow,
      advance: ms => setNow(clock.now() + ms),
      stop: async () => {
        stopSchedule();
        await played.settled();
        await kept.settled();
        await backend.stop();
      },
    };
  } catch (error) {
    await backend.stop();
    throw error;
  }
};
