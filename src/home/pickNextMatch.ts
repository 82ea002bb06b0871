import { DAY_MS, MINUTE_MS } from '../domain/base/time';
import type { Match } from '../domain/match/match';
import {
  hasLiveStatus,
  isCalledOff,
  isFeedLagLive,
  isFinished,
  isStaleLive,
  matchTime,
} from '../domain/match/matchStates';

/** A match that has just kicked off still counts as the next one. */
const JUST_STARTED_MS = 5 * MINUTE_MS;

/** The first to kick off. */
const soonest = (matches: readonly Match[]): Match | null =>
  matches.reduce<Match | null>(
    (first, match) => (first && matchTime(first) <= matchTime(match) ? first : match),
    null,
  );

interface Options {
  /** Ids of followed clubs. */
  followed?: readonly string[];
  now?: number;
}

/**
 * The match to wait for: one that is being played, else the next. A followed club's match goes before
 * others, unless that would skip more than a day.
 */
export const pickNextMatch = (
  matches: readonly Match[],
  { followed = [], now = Date.now() }: Options = {},
): Match | null => {
  const isFollowed = ({ homeTeam, awayTeam }: Match): boolean =>
    [homeTeam, awayTeam].some(({ id }) => followed.includes(String(id)));
  const playable = matches.filter(
    match => !isCalledOff(match) && !isFinished(match) && !isStaleLive(match, now),
  );

  const live = playable.filter(match => hasLiveStatus(match) || isFeedLagLive(match, now));
  if (live.length) return live.find(isFollowed) ?? live[0]!;

  const coming = playable.filter(match => matchTime(match) > now - JUST_STARTED_MS);
  const next = soonest(coming);
  const own = soonest(coming.filter(isFollowed));
  return own && matchTime(own) - matchTime(next!) <= DAY_MS ? own : next;
};
