import { sameJson } from '../base/sameJson';
import { DAY_MS, MINUTE_MS } from '../base/time';
import type { Choice } from '../match/match';
import type { Goals, Match, MatchMark, Side } from './match';

/** What the rules read of a match, so that a shortened record will do. */
interface Timed {
  utcDate?: string;
}
interface Playable extends Timed {
  status?: string;
}
interface Scored {
  score?: { fullTime?: Partial<Goals> | null } | null;
}

/** For how long after kick-off a match that is still "scheduled" counts as running: the feed lags. */
const FEED_LAG_MS = 150 * MINUTE_MS;
/** A match live for longer than this was forgotten by the feed. */
const STALE_LIVE_MS = 240 * MINUTE_MS;

export const LIVE_STATUSES: readonly string[] = ['IN_PLAY', 'PAUSED', 'HALFTIME'];
export const SCHEDULED_STATUSES: readonly string[] = ['SCHEDULED', 'TIMED'];
const CALLED_OFF_STATUSES: readonly string[] = ['CANCELLED', 'POSTPONED'];

const isScheduled = (match: Playable): boolean => SCHEDULED_STATUSES.includes(match.status ?? '');

/** Kick-off in ms; NaN when there is none. */
export const matchTime = (match: Timed | null | undefined): number =>
  Date.parse(match?.utcDate ?? '');

/** The competition of a match, or NaN. */
export const matchLeagueId = (match: {
  leagueId?: number | string;
  competition?: { id?: number | string };
}): number => Number(match.leagueId ?? match.competition?.id);

export const fullTimeScore = (
  match: Scored | null | undefined,
): { h: number; a: number } | null => {
  const { home = null, away = null } = match?.score?.fullTime ?? {};
  return home === null || away === null ? null : { h: home, a: away };
};

export const hasLiveStatus = (match: Playable): boolean =>
  LIVE_STATUSES.includes(match.status ?? '');

/** Kicked off a while ago, but the feed still says "scheduled". */
export const isFeedLagLive = (match: Playable, now = Date.now()): boolean => {
  const played = now - matchTime(match);
  return isScheduled(match) && played >= 0 && played < FEED_LAG_MS;
};

export const isStaleLive = (match: Playable, now = Date.now()): boolean =>
  hasLiveStatus(match) && now - matchTime(match) > STALE_LIVE_MS;

/** The feed has lost this match: it must be over, but nobody said so. */
export const isStale = (match: Playable, now = Date.now()): boolean =>
  (isScheduled(match) && now - matchTime(match) >= FEED_LAG_MS) || isStaleLive(match, now);

export const isLive = (match: Playable, now = Date.now()): boolean =>
  (hasLiveStatus(match) && !isStaleLive(match, now)) || isFeedLagLive(match, now);

export const isFinished = (match: Playable): boolean => match.status === 'FINISHED';

/** Never kicked off, at least not on this date. */
export const isCalledOff = (match: Playable): boolean =>
  CALLED_OFF_STATUSES.includes(match.status ?? '');

/** Statuses of a match that is not played as planned, in words. */
const STATUS_NEWS: Readonly<Record<string, string>> = {
  POSTPONED: 'Postponed',
  CANCELLED: 'Cancelled',
  SUSPENDED: 'Suspended',
  AWARDED: 'Awarded',
};

/** What is shown instead of a countdown that would lead nowhere; null for a match that goes as planned. */
export const statusNews = (match: Playable): string | null =>
  STATUS_NEWS[match.status ?? ''] ?? null;

/** How a match stands or ended. One that was broken off or awarded keeps its score. */
export const shownScore = (
  match: Playable & Scored,
  now = Date.now(),
): { h: number; a: number } | null =>
  isLive(match, now) || isFinished(match) || statusNews(match) ? fullTimeScore(match) : null;

/** Whether a pick can still be made or changed. At the very moment of kick-off it can't. */
export const canPredict = (
  match: Playable,
  pick?: { confirmed?: boolean } | null,
  now = Date.now(),
): boolean => !pick?.confirmed && isScheduled(match) && matchTime(match) > now;

/** What anybody who comes later is told. */
export const PICKS_CLOSED = 'Predictions for this match are closed.';

/** A score as the pick that would have been right. */
export const scoreOutcome = ({ h, a }: { h: number; a: number }): Choice => {
  if (h === a) return 'D';
  return h > a ? 'W' : 'L';
};

export const pickOutcome = (
  match: Playable & Scored,
  pick?: { choice?: Choice } | null,
): 'pending' | 'correct' | 'wrong' | null => {
  if (!pick?.choice) return null;
  const score = isFinished(match) ? fullTimeScore(match) : null;
  if (!score) return 'pending';
  return pick.choice === scoreOutcome(score) ? 'correct' : 'wrong';
};

const localMidnight = (now: number): number => new Date(now).setHours(0, 0, 0, 0);

const byKickOff = (a: Timed, b: Timed): number => matchTime(a) - matchTime(b);

const listOf = <T>(value: readonly T[] | null | undefined): readonly T[] =>
  Array.isArray(value) ? value : [];

interface DayOfMatches<M> {
  /** The day on the viewer's calendar. */
  key: string;
  /** Kick-off of the day's first match, as the match gives it. */
  date: string;
  matches: M[];
}

/** Cuts a sorted list wherever the viewer's calendar day changes. */
export const groupByDate = <M extends Timed>(matches: readonly M[]): DayOfMatches<M>[] => {
  const days: DayOfMatches<M>[] = [];
  for (const match of matches) {
    const key = new Date(matchTime(match)).toDateString();
    const day = days.at(-1);
    if (day?.key === key) day.matches.push(match);
    else days.push({ key, date: match.utcDate ?? '', matches: [match] });
  }
  return days;
};

/** Today's, later and live matches, the next first; and all others, the latest first. */
export const splitUpcomingEarlier = <M extends Playable>(
  matches: readonly M[] | null | undefined,
  now = Date.now(),
): { upcoming: M[]; earlier: M[] } => {
  const today = localMidnight(now);
  const upcoming: M[] = [];
  const earlier: M[] = [];
  for (const match of listOf(matches)) {
    (matchTime(match) >= today || isLive(match, now) ? upcoming : earlier).push(match);
  }
  return { upcoming: upcoming.sort(byKickOff), earlier: earlier.sort((a, b) => byKickOff(b, a)) };
};

export const todaysMatches = <M extends Timed>(
  matches: readonly M[] | null | undefined,
  now = Date.now(),
): M[] => {
  const start = localMidnight(now);
  return listOf(matches)
    .filter(match => matchTime(match) >= start && matchTime(match) < start + DAY_MS)
    .sort(byKickOff);
};

type LivePatch = Partial<Pick<Match, 'id' | 'status' | 'score' | 'minute'>>;

const patchMatch = <M extends LivePatch>(match: M, live: LivePatch | undefined): M => {
  if (!live || isScheduled(live) || (isFinished(match) && !isFinished(live))) return match;
  const { status, score = match.score, minute = match.minute } = live;
  const same = status === match.status && minute === match.minute && sameJson(score, match.score);
  if (same) return match;
  const patched = { ...match, status };
  if (live.score !== undefined) patched.score = score;
  if (live.minute !== undefined) patched.minute = minute;
  return patched;
};

/**
 * Lays the live list over a fixture list. What didn't change stays the same object, and so does the
 * whole list when nothing changed, so a screen can tell by reference.
 */
export const mergeLivePatches = <M extends LivePatch>(
  fixtures: M[],
  live: readonly LivePatch[] | null | undefined,
): M[] => {
  if (!listOf(fixtures).length || !listOf(live).length) return fixtures;
  const liveById = new Map(
    listOf(live)
      .filter(entry => entry?.id !== undefined && entry.status)
      .map(entry => [String(entry.id), entry]),
  );
  const merged = fixtures.map(match => patchMatch(match, liveById.get(String(match.id))));
  return merged.some((match, place) => match !== fixtures[place]) ? merged : fixtures;
};

const GOAL_NOTES: Readonly<Record<string, string>> = { pen: ' (pen)', og: ' (og)' };

type GoalMark = Pick<MatchMark, 'name' | 'side' | 'min' | 'extra'> & { kind?: string };

/** One side's goals for the card, by scorer: "45+2' (pen)", "70'". */
export const scorerMarks = (
  goals: readonly GoalMark[] | null | undefined,
  side: Side,
): { name: string; marks: string[] }[] => {
  const scorers = new Map<string, string[]>();
  for (const goal of listOf(goals)) {
    if (goal?.side !== side || !goal.name) continue;
    const mark = `${goal.min}${goal.extra ? `+${goal.extra}` : ''}'${GOAL_NOTES[goal.kind ?? ''] ?? ''}`;
    scorers.set(goal.name, [...(scorers.get(goal.name) ?? []), mark]);
  }
  return [...scorers].map(([name, marks]) => ({ name, marks }));
};
