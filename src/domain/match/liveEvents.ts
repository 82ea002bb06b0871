import type { Goals, Match, MatchMark, Side, TeamRef } from './match';

/** What can happen in a running match, as people read it. */
export const LIVE_EVENT_TITLES = {
  trovalo: 'Kick-off',
  goal: 'GOAL!',
  halftime: 'Half-time',
  secondhalf: 'Second half',
  fulltime: 'Full time',
  correction: 'Score corrected',
} as const;
type LiveEventType = keyof typeof LIVE_EVENT_TITLES;

export const LIVE_EVENT_ICONS: Readonly<Record<LiveEventType, string>> = {
  trovalo: '🟢',
  goal: '⚽',
  halftime: '⏸',
  secondhalf: '▶',
  fulltime: '🏁',
  correction: '↩',
};

/** One change between two copies of the live list, or one that only the server can tell. */
export interface LiveEvent {
  type: LiveEventType | 'card' | 'roomopen';
  /** The same key is the same event, wherever it is reported: "<match>:<type>:<h>-<a>:<status>". */
  key: string;
  /** As the newer copy has it. */
  match: Match;
  /** Goals: who scored, when one side alone did, and that club's name. */
  side?: Side | null;
  scorer?: string | null;

  /** From here on only the server knows. */
  card?: { kind: 'yellow' | 'red'; side: Side; name: string; min?: number };
  /** The scorer's own name, how the goal fell, and when. */
  player?: string;
  kind?: MatchMark['kind'];
  min?: number;
  photo?: string;
  /** At half-time and full time: who scored. At full time: the figures that matter. */
  scorers?: string;
  statsLine?: string;
}

export const LIVE_TOAST_MS = 9_000;
export const ROOM_REMINDER_MS = 12_000;

type Scored = Pick<Match, 'score'>;

export interface LiveSnapshot {
  status: Match['status'];
  h: number;
  a: number;
}

/** The full-time score as it is stored; either side may be missing. */
export const scoreOf = (
  match: Scored | null | undefined,
): { h?: Goals['home']; a?: Goals['away'] } => ({
  h: match?.score?.fullTime?.home,
  a: match?.score?.fullTime?.away,
});

export const toScore = (value: unknown): number => {
  const goals = Number(value ?? 0);
  return Number.isFinite(goals) ? goals : 0;
};

/** A team as its record calls it, for alerts and events. Where space is scarce, `teamShortName` says less. */
export const teamLabel = (team: Partial<TeamRef> | null | undefined): string =>
  team?.short || team?.shortName || team?.name || '';

/** What two copies of the live list are compared by. */
export const liveSnapshot = (match: Pick<Match, 'status' | 'score'>): LiveSnapshot => {
  const { h, a } = scoreOf(match);
  return { status: match.status, h: toScore(h), a: toScore(a) };
};

type Goal = Pick<MatchMark, 'name' | 'min' | 'extra'> & { side: Side };

/** One side's n-th goal, counted from 1, among those whose scorer is known. */
export const nthGoal = <G extends Goal>(
  goals: readonly G[] | null | undefined,
  side: Side | null | undefined,
  n: number,
): G | null =>
  (goals ?? [])
    .filter(goal => goal.side === side && goal.name)
    .sort((a, b) => a.min - b.min || (a.extra ?? 0) - (b.extra ?? 0))[n - 1] ?? null;

/** The club that won, when the event is the end of a match that somebody won. */
export const fullTimeWinner = (event: {
  type: string;
  match: Pick<Match, 'score' | 'homeTeam' | 'awayTeam'>;
}): TeamRef | null => {
  const { h, a } = scoreOf(event.match);
  if (event.type !== 'fulltime' || typeof h !== 'number' || typeof a !== 'number') return null;
  if (h === a) return null;
  return h > a ? event.match.homeTeam : event.match.awayTeam;
};
