import type { DbAdapter } from '../../../domain/base/dbAdapter';
import { isId, requireId } from '../../../domain/base/idRules';
import {
  MATCH_VIDEOS_FULL,
  MAX_MATCH_VIDEOS,
  type MatchVideoLink,
  matchVideoLinks,
} from '../../../domain/match/matchVideoLinks';
import { readWatched } from '../../database/readWatched';

type Id = number | string;

/** Checked, as without an id the path would be that of all matches. */
const linksPath = (matchId: Id): string =>
  `app_data/branding/matchvideos/${requireId(matchId, 'Invalid match id')}`;

/** Videos that the moderators attached to matches. */
export const createMatchVideoStore = (db: DbAdapter) => ({
  fetchMatchVideos: async (matchId: Id): Promise<MatchVideoLink[]> =>
    isId(matchId)
      ? matchVideoLinks(await readWatched(db, linksPath(matchId)).catch(() => null))
      : [],

  /** Replaces the whole list. To change one link, use the two operations below. */
  saveMatchVideos: async (matchId: Id, links: readonly MatchVideoLink[]): Promise<void> =>
    db.set(linksPath(matchId), links.length ? links.slice(0, MAX_MATCH_VIDEOS) : null),

  addMatchVideo: async (matchId: Id, link: MatchVideoLink): Promise<void> => {
    const { committed } = await db.transact(linksPath(matchId), stored => {
      const links = matchVideoLinks(stored);
      return links.length < MAX_MATCH_VIDEOS ? [...links, link] : undefined;
    });
    if (!committed) throw new Error(MATCH_VIDEOS_FULL);
  },

  /** Removes every link to this address. */
  removeMatchVideo: async (matchId: Id, url: string): Promise<void> => {
    await db.transact(linksPath(matchId), stored => {
      const links = matchVideoLinks(stored).filter(link => link.url !== url);
      return links.length ? links : null;
    });
  },
});
