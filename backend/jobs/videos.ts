/*
 * Decides when the video channels are read, and keeps a record of the extra clips put online.
 * `follow` can be called at every step of the clock and reads only when there is a reason, while
 * `fetchNow` adds a clip and reads at once. Both note the time of the reading in `readAt`, which
 * `follow` goes by.
 */
import type { Database } from '../database/database';
import { CLUBS } from '../season/clubs';
import type { Fixture } from '../season/fixture';
import type { Football } from '../season/football';
import { createVideoSite, type VideoSite } from '../season/videos/videoSite';
import { clubVideos, newestUpload, nextClip } from '../season/videos/videos';
import { type ChannelRun, readChannels } from './readChannels';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
/**
 * Holds the time in ms at which each clip went online, by its id.
 */
const CLIPS = 'server_private/season/clips';
const CLIP_KEPT_MS = 10 * 24 * HOUR_MS;

/** What a reading of all channels brought, as the page tells its owner. */
export interface VideosRead {
  sources: ChannelRun;
  clubs: { videos: number };
}

export interface VideoJobs {
  site: VideoSite;
  /** Reads the channels each hour, and as soon as one has put something online. */
  follow(now: number, isHot: boolean): Promise<void>;
  /** Brings one more goal, and reads all channels. */
  fetchNow(now: number, isHot: boolean): Promise<VideosRead>;
}

interface Options {
  database: Database;
  football: Football;
  fixtures: readonly Fixture[];
  clock(): number;
}

export const createVideoJobs = ({ database, football, fixtures, clock }: Options): VideoJobs => {
  const clips = (): Record<string, number> =>
    (database.read(CLIPS) ?? {}) as Record<string, number>;
  // The site gets the function, not its result, so it also sees clips added later.
  const site = createVideoSite({ football, fixtures, clock, clips });
  // Kept in memory only, so the first `follow` after a start reads the channels.
  let readAt = 0;

  const read = (now: number, isHot: boolean): Promise<ChannelRun> => {
    // Set before the reading, so a failed one isn't repeated each minute.
    readAt = now;
    return readChannels(database, site.read, now, isHot);
  };

  const addClip = async (now: number): Promise<void> => {
    const known = clips();
    const clip = nextClip(football, fixtures, id => id in known, now);
    const old = Object.keys(known).filter(id => known[id]! < now - CLIP_KEPT_MS);
    // Null removes an entry. Without a next clip, only the old ones go.
    await database.writeAll({
      ...Object.fromEntries(old.map(id => [`${CLIPS}/${id}`, null])),
      ...(clip ? { [`${CLIPS}/${clip.id}`]: now } : {}),
    });
  };

  return {
    site,
    follow: async (now, isHot) => {
      // Everything goes online on a whole minute.
      if (Math.floor(now / MINUTE_MS) === Math.floor(readAt / MINUTE_MS)) return;
      if (now - readAt >= HOUR_MS || newestUpload(football, fixtures, now) > readAt) {
        await read(now, isHot);
      }
    },
    fetchNow: async (now, isHot) => {
      // The clip has to be stored before the channels are read, or this reading would miss it.
      await addClip(now);
      const ofClubs = CLUBS.flatMap(club => clubVideos(football, club, now) ?? []);
      return { sources: await read(now, isHot), clubs: { videos: ofClubs.length } };
    },
  };
};
