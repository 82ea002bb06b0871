import { asNumber } from '../../domain/base/asNumber';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isId, requireId, requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { COMMENT_MAX, cleanComment } from '../../domain/clubs/playerComments';
import { normalizeFavourite } from '../../domain/people/profile';
import { isReportHidden } from '../../domain/rooms/communityReports';
import { readToSave } from '../line/whileHere';
import { randomText } from './randomText';
import { createReportStore } from './reportStore';

export { COMMENT_MAX, cleanComment };

const MOST_COMMENTS = 30;

export interface PlayerComment {
  key: string;
  user: string;
  text: string;
  ts: number;
}

export interface PlayerSocialSummary {
  /** Number of ratings. */
  count: number;
  /** Their mean, to one decimal. */
  avg: number | null;
  /** The person's own rating. */
  mine: number | null;
  /** The newest first. */
  comments: PlayerComment[];
}

/** A footballer that somebody follows. */
export interface FollowedPlayer {
  id: string;
  name: string;
  club: string;
  clubId: string | null;
  photo: string | null;
  ts: number;
}

export const commentKey = (now = Date.now(), random = Math.random): string =>
  now.toString(36) + randomText(4, random);

const requirePlayer = (id: unknown): string => requireId(id, 'Invalid player id');
const playerPath = (id: unknown): string => `app_data/social/players/${requirePlayer(id)}`;
const followsPath = (user: string): string => `app_data/playerfollows/${requireName(user)}`;
const fansPath = (id: string): string => `app_data/playerfans/${id}`;

const isRating = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= 5;

const meanOf = (ratings: readonly number[]): number | null => {
  const sum = ratings.reduce((total, rating) => total + rating, 0);
  return ratings.length ? Math.round((sum / ratings.length) * 10) / 10 : null;
};

const storedComment = ([key, comment]: [string, unknown]): PlayerComment[] => {
  if (!isRecord(comment) || typeof comment.user !== 'string' || typeof comment.text !== 'string') {
    return [];
  }
  const text = cleanComment(comment.text);
  return text
    ? [{ key, user: comment.user, text, ts: Math.max(0, asNumber(comment.ts) || 0) }]
    : [];
};

const followRecord = (player: Record<string, unknown>): Omit<FollowedPlayer, 'ts'> | null => {
  const shown = normalizeFavourite(player);
  if (!shown) return null;
  const { id, name, club = '', photo = null } = shown;
  return { id, name, club, clubId: isId(player.clubId) ? String(player.clubId) : null, photo };
};

/** What people think of footballers, and whom they follow. */
export const createSocialStore = (db: DbAdapter) => {
  const reports = createReportStore(db);

  return {
    fetchPlayer: async (
      playerId: number | string,
      ownName?: string | null,
    ): Promise<PlayerSocialSummary> => {
      const [player, decisions] = await Promise.all([
        db.get(playerPath(playerId)),
        db.get('app_data/reportstate').catch(() => null),
      ]);
      const stored = isRecord(player) ? player : {};
      const reporters = isRecord(stored.reports) ? stored.reports : {};
      const statusOf = (key: string): string | undefined => {
        const state = isRecord(decisions) ? decisions[`comment:${playerId}:${key}`] : null;
        return isRecord(state) ? String(state.status) : undefined;
      };
      const ratings = new Map(
        childrenOf(stored.ratings).filter((entry): entry is [string, number] => isRating(entry[1])),
      );
      return {
        count: ratings.size,
        avg: meanOf([...ratings.values()]),
        mine: ratings.get(ownName ?? '') ?? null,
        comments: childrenOf(stored.comments)
          .flatMap(storedComment)
          .filter(({ key }) => !isReportHidden(childrenOf(reporters[key]).length, statusOf(key)))
          .sort((a, b) => b.ts - a.ts)
          .slice(0, MOST_COMMENTS),
      };
    },

    rate: async (user: string, playerId: number | string, rating: number): Promise<void> => {
      if (!isRating(rating)) throw new Error('Rating must be 1 to 5');
      await db.set(`${playerPath(playerId)}/ratings/${requireName(user)}`, rating);
    },

    /** Returns the comment's key. */
    addComment: async (user: string, playerId: number | string, typed: string): Promise<string> => {
      const path = `${playerPath(playerId)}/comments`;
      const author = requireName(user);
      const text = cleanComment(typed);
      if (!text) throw new Error('Write something first');
      const key = commentKey();
      await db.set(`${path}/${key}`, { user: author, text, ts: Date.now() });
      return key;
    },

    followPlayer: async (
      user: string,
      player: { id: number | string; name: string; photo?: string | null },
      club?: { id?: number | string; name?: string } | null,
    ): Promise<void> => {
      const playerId = requirePlayer(player.id);
      const path = `${followsPath(user)}/${playerId}`;
      const follow = followRecord({ ...player, club: club?.name, clubId: club?.id });
      // Both are sent at once, so that without a connection, they wait for it together.
      await Promise.all([
        db.set(path, { ...follow, id: null, ts: Date.now() }),
        db.set(`${fansPath(playerId)}/${user}`, true),
      ]);
    },

    unfollowPlayer: async (user: string, id: number | string): Promise<void> => {
      const playerId = requirePlayer(id);
      await Promise.all([
        db.set(`${followsPath(user)}/${playerId}`, null),
        db.set(`${fansPath(playerId)}/${user}`, null),
      ]);
    },

    /** The newest first. */
    fetchFollowedPlayers: async (user: string): Promise<FollowedPlayer[]> =>
      childrenOf(await db.get(followsPath(user)))
        .flatMap(([id, stored]) => {
          const follow = isRecord(stored) ? followRecord({ ...stored, id }) : null;
          return follow ? [{ ...follow, ts: Number((stored as FollowedPlayer).ts) || 0 }] : [];
        })
        .sort((a, b) => b.ts - a.ts),

    fansCount: async (playerId: number | string): Promise<number> =>
      isId(playerId) ? childrenOf(await db.get(fansPath(String(playerId)))).length : 0,

    /** The mark hides the comment, so it is only set once the report has been accepted. */
    report: async (
      user: string,
      playerId: number | string,
      comment: string,
      reason = 'inappropriate',
      text = '',
      owner = '',
    ): Promise<void> => {
      const path = playerPath(playerId);
      const target = { type: 'comment', parts: [String(playerId), comment], owner, text } as const;
      // The page shows the comments as they were when it opened.
      const isThere = await readToSave(db, `${path}/comments/${comment}`);
      if (!isThere) throw new Error('This comment was deleted.');
      await reports.submit(user, target, reason);
      await db.set(`${path}/reports/${comment}/${user}`, true);
    },

    deleteComment: async (playerId: number | string, comment: string): Promise<void> => {
      const path = playerPath(playerId);
      await db.set(`${path}/comments/${requireId(comment, 'Invalid comment')}`, null);
    },

    /** Keys of the comments that somebody has reported. */
    fetchReported: async (playerId: number | string): Promise<string[]> =>
      childrenOf(await db.get(`${playerPath(playerId)}/reports`)).map(([key]) => key),
  };
};
