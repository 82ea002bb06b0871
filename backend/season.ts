import { createQueue } from '../src/domain/base/createQueue';
import { DAY_MS, WEEK_MS } from '../src/domain/base/time';
import { hasAccount, isBanned } from './database/caller';
import type { Database } from './database/database';
import { smallPlaces } from './database/smallPlaces';
import { friendliesAt } from './football/calendar/friendlies';
import { firstSeason, isPlayed, nextSeason } from './football/calendar/season';
import type { Fixture } from './football/fixture';
import { createFootball } from './football/football';
import type { SeasonView } from './football/nodes';
import { type CrowdPick, createCrowd, pickRecords } from './football/people/crowd';
import { createLinks } from './football/records/links';
import { createMatchRecords } from './football/records/matches';
import { createTallies } from './football/records/tally';
import { isOn, LONGEST_MATCH_MS } from './football/state';
import { SAVED_SOURCES } from './football/videos/channels.data';
import type { VideoSite } from './football/videos/videoSite';
import { createChannels } from './jobs/channels';
import { createDataJobs } from './jobs/dataJobs';
import type { Leaderboard } from './jobs/leaderboard';
import { createNewcomers } from './jobs/newcomers';
import { createPublisher } from './jobs/publish';
import { createTalk } from './jobs/talk';
import type { PlayedSeason } from './jobs/upkeep';
import { olderSeasonWrites } from './olderSeason';
import { deskAtOpening } from './opening/desk';
import { fansAtOpening } from './opening/fans';
import { lookAtOpening } from './opening/look';
import { peopleAtOpening } from './opening/people';
import { photosAtOpening } from './opening/photos';
import { typedAtOpening } from './opening/typedFacts';
import {
  fixtureWrites,
  listWrite,
  makeSecret,
  movedLinks,
  originWrite,
  readSeason,
  readSecret,
  seedWrite,
  staysOnFrom,
} from './seasonStore';

const SEED = 2027;
/** How far back the invented players' picks go when the first season opens. */
const PICKS_BEFORE_MS = 2 * WEEK_MS;
/** The time up to which they have locked their picks. */
const PICKED = 'server_private/season/picked';

/** An invented season: it fills the football data, and goes on with the clock. */
export interface Season extends PlayedSeason {
  videoSite: VideoSite;
  /** Brings everything up to date, however long ago that last happened. */
  catchUp(): Promise<void>;
  /** Resolves when nothing is being written any more. */
  settled(): Promise<void>;
}

/** A moment whose football data has just been written. */
export interface Tick {
  now: number;
  /** Matches that have ended since the last tick. */
  ended: readonly Fixture[];
}

/** Something that is done after the football data of a moment. */
type AfterTick = (tick: Tick) => Promise<unknown>;

interface Options {
  database: Database;
  clock(): number;
  /** The backend's own address. */
  origin: string;
  /** Only counts for a new season: a stored one goes on as it began. Without it, nobody can know the results. */
  seed?: number;
  leaderboard: Leaderboard;
  /** Is told the news of each tick. */
  tell?: AfterTick;
}

export const openSeason = async ({
  database,
  clock,
  origin,
  seed,
  leaderboard,
  tell = async () => {},
}: Options): Promise<Season> => {
  const stored = readSeason(database);
  const fixtures: Fixture[] = stored?.fixtures ?? [];
  const secret =
    readSecret(database) ?? (seed === undefined ? await makeSecret(database, fixtures) : undefined);
  const football = createFootball(
    stored?.seed ?? seed ?? SEED,
    fixtures,
    secret,
    await staysOnFrom(database, fixtures),
  );
  const links = createLinks(origin);
  const view: SeasonView = {
    football,
    links,
    fixtures,
    matchRecord: createMatchRecords(football, links),
    tallyOf: createTallies(football),
  };
  const publisher = createPublisher(database, view);
  const channels = createChannels({ database, football, fixtures, clock });
  const crowd = createCrowd(football, fixtures);
  const talk = createTalk(database, football, crowd, fixtures);
  const welcomeNewcomers = createNewcomers(database, football.seed, crowd, fixtures);

  const extend = async (added: readonly Fixture[], write = fixtureWrites): Promise<void> => {
    if (!added.length) return;
    fixtures.push(...added);
    await database.writeAll(write(added));
  };

  /** After the last match of a season, the next season is made. */
  const goOn = async (now: number): Promise<void> => {
    while (isPlayed(fixtures, now)) await extend(nextSeason(football, fixtures), listWrite);
  };

  /** People who weren't there yet, or have been banned, lock nothing. */
  const isHere = ({ name, at }: CrowdPick): boolean =>
    hasAccount(database, name) &&
    !isBanned(database, name) &&
    Number(database.read(`app_data/users/${name}/joinedAt`)) <= at;

  const lockPicks = async (now: number): Promise<void> => {
    const picks = crowd.lockedBetween(Number(database.read(PICKED)), now).filter(isHere);
    if (!picks.length) return;
    const records = Object.entries(pickRecords(view.matchRecord, picks));
    await database.writeAll({
      ...Object.fromEntries(records.map(([path, pick]) => [`app_data/users/${path}`, pick])),
      [PICKED]: now,
    });
  };

  const open = async (now: number): Promise<void> => {
    fixtures.push(...firstSeason(football, now));
    // Pictures are drawn outside the main thread, so everything else can go on.
    const look = lookAtOpening(football, fixtures, links, now);
    const desk = deskAtOpening(football, now);
    await database.writeAll({
      ...peopleAtOpening({ ...view, now }),
      ...fansAtOpening(view, now),
      ...photosAtOpening(football, links, now),
      'app_data/branding/videosources': SAVED_SOURCES,
      [PICKED]: now - PICKS_BEFORE_MS,
    });
    await catchUp();
    await channels.read(database.adapter(), false);
    // The seed comes last: a start that was cut short begins again.
    await database.writeAll({
      ...(await look),
      ...(await desk),
      ...typedAtOpening(now),
      ...listWrite(fixtures),
      ...originWrite(origin),
      ...seedWrite(football.seed),
    });
  };

  /** The accounts of an earlier version get the matches of today. */
  const renew = async (now: number): Promise<void> => {
    fixtures.push(...firstSeason(football, now));
    await database.writeAll({
      ...olderSeasonWrites(database, football),
      ...listWrite(fixtures),
      [PICKED]: now - DAY_MS,
    });
  };

  const isPlaying = (now = clock()): boolean =>
    fixtures.some(fixture => {
      const played = now - fixture.kickOff;
      return played >= 0 && played <= LONGEST_MATCH_MS && isOn(fixture, now);
    });

  const settle: AfterTick = async ({ now, ended }) => {
    if (ended.length) await leaderboard.rebuild(now);
  };
  /** One after the other, in this order. */
  const afterTick: readonly AfterTick[] = [tell, settle, ({ now }) => talk(now)];

  const step = async (): Promise<void> => {
    const now = clock();
    await goOn(now);
    await welcomeNewcomers(now);
    await lockPicks(now);
    const tick = { now, ended: await publisher.publish(now) };
    for (const follow of afterTick) await follow(tick);
  };

  const inTurn = createQueue();
  const catchUp = (): Promise<void> => inTurn(step);

  if (stored && stored.origin !== origin) {
    for (const place of smallPlaces(database, 'app_data')) {
      const moved = movedLinks(place, database.read(place), stored.origin, origin);
      if (Object.keys(moved).length) await database.writeAll(moved);
    }
    // It comes last: a start that was cut short looks at everything again.
    await database.writeAll(originWrite(origin));
  }
  if (stored) {
    const now = clock();
    if (!fixtures.length) await renew(now);
    await goOn(now);
    await extend(friendliesAt(football.seed, fixtures, now));
    await catchUp();
  } else {
    await open(clock());
  }

  return {
    football,
    fixtures,
    isPlaying,
    videoSite: channels.site,
    addClip: channels.addClip,
    jobs: createDataJobs(view, channels),
    catchUp,
    settled: () => inTurn(() => {}),
  };
};
