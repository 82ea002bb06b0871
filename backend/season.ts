import { MINUTE_MS } from '../src/domain/base/time';
import { hasAccount, isBanned } from './database/caller';
import type { Database } from './database/database';
import { smallPlaces } from './database/smallPlaces';
import { missingFixtures } from './football/calendar';
import type { Fixture } from './football/fixture';
import { createFootball } from './football/football';
import type { SeasonView } from './football/nodes';
import { crowdPicks } from './football/people/crowd';
import { createLinks } from './football/records/links';
import { createMatchRecords } from './football/records/matches';
import { SAVED_SOURCES } from './football/videos/channels.data';
import type { VideoSite } from './football/videos/videoSite';
import { createChannels } from './jobs/channels';
import { createDataJobs } from './jobs/dataJobs';
import type { Leaderboard } from './jobs/leaderboard';
import { createPublisher } from './jobs/publish';
import { createTalk } from './jobs/talk';
import type { PlayedSeason } from './jobs/upkeep';
import { deskAtOpening } from './opening/desk';
import { fansAtOpening } from './opening/fans';
import { lookAtOpening } from './opening/look';
import { peopleAtOpening } from './opening/people';
import { photosAtOpening } from './opening/photos';
import { typedAtOpening } from './opening/typedFacts';
import { fixtureWrites, movedLinks, originWrite, readSeason, seedWrite } from './seasonStore';

/** While the season is played, somebody kicks off at least this often. */
const LONGEST_PAUSE_MS = 100 * MINUTE_MS;
const SEED = 2027;

/** An invented season: it fills the football data, and goes on with the clock. */
export interface Season extends PlayedSeason {
  videoSite: VideoSite;
  /** Brings everything to the present, however long ago that was done last. */
  catchUp(): Promise<void>;
  /** Resolves when nothing is being written any more. */
  settled(): Promise<void>;
}

/** A moment whose football data has just been written. */
export interface Tick {
  now: number;
  /** Matches that have ended since the last one. */
  ended: readonly Fixture[];
}

/** Something that follows from the football of a moment. */
type AfterTick = (tick: Tick) => Promise<unknown>;

interface Options {
  database: Database;
  clock(): number;
  /** The backend's own address. */
  origin: string;
  /** Counts for a new season only: a stored one goes on as it began. */
  seed?: number;
  leaderboard: Leaderboard;
  /** Whoever waits for the news of each tick. */
  tell?: AfterTick;
}

export const openSeason = async ({
  database,
  clock,
  origin,
  seed = SEED,
  leaderboard,
  tell = async () => {},
}: Options): Promise<Season> => {
  const stored = readSeason(database);
  const football = createFootball(stored?.seed ?? seed);
  const links = createLinks(origin);
  const fixtures: Fixture[] = stored?.fixtures ?? [];
  const view: SeasonView = {
    football,
    links,
    fixtures,
    matchRecord: createMatchRecords(football, links),
  };
  const publisher = createPublisher(database, view);
  const channels = createChannels({ database, football, fixtures, clock });
  const talk = createTalk(database, football, fixtures);
  let filledAt = 0;

  /** Locks of people who have left since, or were banned, don't come back. */
  const picksOfCrowd = (added: readonly Fixture[], now: number): Record<string, unknown> =>
    Object.fromEntries(
      Object.entries(crowdPicks(football, view.matchRecord, added, now)).flatMap(([path, pick]) => {
        const name = path.split('/')[0]!;
        const isHere = hasAccount(database, name) && !isBanned(database, name);
        return isHere ? [[`app_data/users/${path}`, pick]] : [];
      }),
    );

  const fillCalendar = async (now: number): Promise<void> => {
    if (Math.floor(now / MINUTE_MS) === filledAt) return;
    filledAt = Math.floor(now / MINUTE_MS);
    const isFresh = !fixtures.some(
      ({ kickOff }) => kickOff <= now && kickOff > now - LONGEST_PAUSE_MS,
    );
    const added = missingFixtures(football.seed, fixtures, now, isFresh);
    if (!added.length) return;
    fixtures.push(...added);
    await database.writeAll({ ...fixtureWrites(added), ...picksOfCrowd(added, now) });
  };

  const open = async (now: number): Promise<void> => {
    fixtures.push(...missingFixtures(football.seed, [], now, true));
    // Pictures are drawn beside the main thread, so everything else can go on.
    const look = lookAtOpening(football, fixtures, links, now);
    const desk = deskAtOpening(football, now);
    await database.writeAll({
      ...peopleAtOpening({ ...view, now }),
      ...fansAtOpening(view, now),
      ...photosAtOpening(football, links, now),
      'app_data/branding/videosources': SAVED_SOURCES,
    });
    await database.writeAll(picksOfCrowd(fixtures, now));
    await catchUp();
    await channels.read(database.adapter(), false);
    // The seed comes last: a start that was cut short begins again.
    await database.writeAll({
      ...(await look),
      ...(await desk),
      ...typedAtOpening(now),
      ...fixtureWrites(fixtures),
      ...originWrite(origin),
      ...seedWrite(football.seed),
    });
  };

  const isPlaying = (now = clock()): boolean =>
    fixtures.some(fixture => {
      const played = now - fixture.kickOff;
      return played >= 0 && played <= football.script(fixture).length + MINUTE_MS;
    });

  const settle: AfterTick = async ({ now, ended }) => {
    if (ended.length) await leaderboard.rebuild(now);
  };
  /** One after the other, in this order. */
  const afterTick: readonly AfterTick[] = [tell, settle, ({ now }) => talk(now)];

  const step = async (): Promise<void> => {
    const now = clock();
    await fillCalendar(now);
    const tick = { now, ended: await publisher.publish(now) };
    for (const follow of afterTick) await follow(tick);
  };

  let turn: Promise<unknown> = Promise.resolve();
  const inTurn = <T>(work: () => Promise<T>): Promise<T> => {
    const next = turn.then(work);
    turn = next.catch(() => {});
    return next;
  };
  const catchUp = (): Promise<void> => inTurn(step);

  if (stored && stored.origin !== origin) {
    for (const place of smallPlaces(database, 'app_data')) {
      const moved = movedLinks(place, database.read(place), stored.origin, origin);
      if (Object.keys(moved).length) await database.writeAll(moved);
    }
    // It comes last: a start that was cut short looks at everything again.
    await database.writeAll(originWrite(origin));
  }
  if (stored) await catchUp();
  else await open(clock());

  return {
    football,
    fixtures,
    isPlaying,
    videoSite: channels.site,
    addClip: channels.addClip,
    jobs: createDataJobs(view, channels),
    catchUp,
    settled: async () => {
      await turn;
    },
  };
};
