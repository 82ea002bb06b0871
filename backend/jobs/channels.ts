import type { DbAdapter } from '../../src/domain/base/dbAdapter';
import { DAY_MS } from '../../src/domain/base/time';
import { type ChannelJobSummary, runChannelJob } from '../../src/providers/channelJob';
import { makeYoutubeApiClient } from '../../src/providers/youtubeApi';
import type { Database } from '../database/database';
import type { Fixture } from '../football/fixture';
import type { Football } from '../football/football';
import { createVideoSite, type VideoSite } from '../football/videos/videoSite';
import { nextClip } from '../football/videos/videos';

const CLIPS = 'server_private/season/clips';
const CLIP_KEPT_MS = 10 * DAY_MS;
const LAST_RUN = 'cache_v2/meta/videosrc/ts';
/** The season's video site accepts any key. */
const API_KEY = 'season';

/** The video site, and what the app reads there. */
export interface Channels {
  site: VideoSite;
  /** `isHot`: matches are on, and somebody waits for their videos. Only ever one at a time. */
  read(db: Pick<DbAdapter, 'get' | 'set'>, isHot: boolean): Promise<ChannelJobSummary>;
  /** Puts one more goal online. */
  addClip(): Promise<void>;
}

interface Options {
  database: Database;
  football: Football;
  fixtures: readonly Fixture[];
  clock(): number;
}

/** HTTP status of an answer; the site's refusals come as errors such as "HTTP 404". */
const statusOf = (answer: Promise<unknown>): Promise<number> =>
  answer.then(
    () => 200,
    error => Number(/\d{3}/.exec(String(error))?.[0]),
  );

export const createChannels = ({ database, football, fixtures, clock }: Options): Channels => {
  const clips = (): Record<string, number> =>
    (database.read(CLIPS) ?? {}) as Record<string, number>;
  const site = createVideoSite({ football, fixtures, clock, clips });

  const probe = (id: string): Promise<number> => {
    const page = encodeURIComponent(`https://www.youtube.com/watch?v=${id}`);
    return statusOf(site.read(`/oembed?format=json&url=${page}`));
  };

  return {
    site,
    read: (db, hot) =>
      runChannelJob({
        db,
        fetchText: site.read,
        probe,
        api: makeYoutubeApiClient({ key: API_KEY, fetchJson: site.ask }),
        // With two runs in the same moment, open pages would keep the first one's videos.
        now: () => Math.max(Math.round(clock()), Number(database.read(LAST_RUN)) + 1),
        hot,
      }),
    addClip: async () => {
      const now = clock();
      const known = clips();
      const clip = nextClip(football, fixtures, id => id in known, now);
      const old = Object.keys(known).filter(id => known[id]! < now - CLIP_KEPT_MS);
      await database.writeAll({
        ...Object.fromEntries(old.map(id => [`${CLIPS}/${id}`, null])),
        ...(clip ? { [`${CLIPS}/${clip.id}`]: now } : {}),
      });
    },
  };
};
