import { inTime } from '../../core/line/lostReads';
import type { Services } from '../../core/services';
import { isYounger, MINUTE_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import type { SourceVideo } from '../../providers/sourceFeeds';

type Football = Services['matches'];

const KEEP_MS = 5 * MINUTE_MS;

/** Shares a list among all who ask within five minutes. A failure gives an empty one, and the next asks again. */
const shared = <T>(read: (football: Football, key: number) => Promise<T[]>) => {
  const held = new WeakMap<Football, Map<number, { at: number; list: Promise<T[]> }>>();
  return (football: Football, key = 0): Promise<T[]> => {
    const lists = held.get(football) ?? new Map<number, { at: number; list: Promise<T[]> }>();
    held.set(football, lists);
    const known = lists.get(key);
    if (known && isYounger(known.at, KEEP_MS, Date.now())) return known.list;
    const list = inTime(read(football, key)).catch(() => {
      lists.delete(key);
      return [];
    });
    lists.set(key, { at: Date.now(), list });
    return list;
  };
};

export const cachedSourceFeedItems = shared<SourceVideo>(
  async football => (await football.fetchSourceFeeds()).items,
);

export const cachedLeagueFixtures = shared<Match>(async (football, leagueId) =>
  leagueId ? (await football.fetchFixtures(leagueId)).matches : [],
);
