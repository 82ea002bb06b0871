import { asNumber } from '../base/asNumber';
import { childrenOf } from '../base/childrenOf';
import { isId } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import { HOUR_MS, MINUTE_MS } from '../base/time';
import { toList } from '../base/toList';
import { matchLeagueId, matchTime } from '../match/matchStates';

/** What a follower of a club can be told about, in menu order. */
export const FOLLOW_KINDS = [
  ['goals', 'Goals'],
  ['trovalo', 'Kick-off & half-time'],
  ['fulltime', 'Full time'],
] as const;
type FollowKind = (typeof FOLLOW_KINDS)[number][0];
export type FollowKinds = Record<FollowKind, boolean>;

/** Followed club id -> what to tell about it. */
export type FollowSettings = Record<string, FollowKinds>;

export const DEFAULT_FOLLOW_KINDS: Readonly<FollowKinds> = {
  goals: true,
  trovalo: true,
  fulltime: true,
};

/** Live event -> the kind that switches it. */
export const EVENT_FOLLOW_KIND: Readonly<Record<string, FollowKind>> = {
  goal: 'goals',
  correction: 'goals',
  card: 'goals',
  trovalo: 'trovalo',
  halftime: 'trovalo',
  secondhalf: 'trovalo',
  roomopen: 'trovalo',
  fulltime: 'fulltime',
};

interface Sides {
  homeTeam?: { id?: number | string };
  awayTeam?: { id?: number | string };
}
interface LeagueMatch extends Sides {
  leagueId?: number | string;
  competition?: { id?: number | string };
}

const teamIds = (match: Sides | null | undefined): (number | string)[] =>
  [match?.homeTeam?.id, match?.awayTeam?.id].filter(id => id !== undefined && id !== null);

export const isValidTeamKey = isId;

/** Anything stored for a followed club means "all on", but for the kinds that are switched off. */
const followKinds = (stored: unknown): FollowKinds => {
  const kinds = isRecord(stored) ? stored : {};
  return {
    goals: kinds.goals !== false,
    trovalo: kinds.trovalo !== false,
    fulltime: kinds.fulltime !== false,
  };
};

/** The follows of an account as every reader takes them. */
export const normalizeFollows = (user: { follows?: unknown } | null | undefined): FollowSettings =>
  Object.fromEntries(
    childrenOf(user?.follows)
      .filter(([club, kinds]) => isId(club) && kinds !== false)
      .map(([club, kinds]) => [club, followKinds(kinds)]),
  );

/** Whether a live event concerns the viewer. Somebody who follows no club hears of every match. */
export const followAllows = (
  follows: FollowSettings | null | undefined,
  event: { type: string; match?: Sides | null },
  scope: 'mine' | 'all' = 'mine',
): boolean => {
  if (scope === 'all' || !follows || !Object.keys(follows).length) return true;
  const kind = EVENT_FOLLOW_KIND[event.type];
  return teamIds(event.match).some(id => {
    const kinds = Object.hasOwn(follows, id) ? follows[id] : undefined;
    return kinds !== undefined && (!kind || kinds[kind] !== false);
  });
};

export interface FollowQuiet {
  from: number;
  to: number;
  /** Minutes east of UTC. */
  tz: number;
}

const MAX_TZ_MINUTES = 14 * 60;

const isHour = (hour: number): boolean => Number.isInteger(hour) && hour >= 0 && hour <= 23;

export const normalizeFollowQuiet = (quiet: unknown): FollowQuiet | null => {
  if (!isRecord(quiet)) return null;
  const from = asNumber(quiet.from);
  const to = asNumber(quiet.to);
  const tz = asNumber(quiet.tz);
  const valid = isHour(from) && isHour(to) && from !== to && Math.abs(tz) <= MAX_TZ_MINUTES;
  return valid ? { from, to, tz: Math.round(tz) } : null;
};

export const inFollowQuietHours = (
  user: { quiet?: unknown } | null | undefined,
  now = Date.now(),
): boolean => {
  const quiet = normalizeFollowQuiet(user?.quiet);
  if (!quiet) return false;
  const hour = new Date(now + quiet.tz * MINUTE_MS).getUTCHours();
  const { from, to } = quiet;
  return from < to ? hour >= from && hour < to : hour >= from || hour < to;
};

const ownTeams = (teams: unknown): number[] => [
  ...new Set(toList(teams).map(asNumber).filter(Number.isFinite)),
];

/** League id -> the teams that a person plays for there. A league without any is played whole. */
export const fanTeams = (
  user: { myTeams?: unknown } | null | undefined,
): Record<string, number[]> =>
  isRecord(user?.myTeams) ? fanTeamsFor(user.myTeams, Object.keys(user.myTeams)) : {};

/** `fanTeams` for some leagues only: what the league picker saves. */
export const fanTeamsFor = (
  myTeams: unknown,
  leagueIds: readonly (number | string)[],
): Record<string, number[]> => {
  const stored = isRecord(myTeams) ? myTeams : {};
  return Object.fromEntries(
    leagueIds
      .map((id): [string, number[]] => [String(id), ownTeams(stored[id])])
      .filter(([, teams]) => teams.length > 0),
  );
};

const teamsInLeagueOf = (
  user: { myTeams?: unknown } | null | undefined,
  match: LeagueMatch,
): number[] => ownTeams(isRecord(user?.myTeams) ? user.myTeams[matchLeagueId(match)] : null);

/** Whether the person chose teams of their own in the match's league: the pick then earns no points. */
export const isFanLeague = (
  user: { myTeams?: unknown } | null | undefined,
  match: LeagueMatch,
): boolean => teamsInLeagueOf(user, match).length > 0;

/** Whether a match is listed for a person: all of a league, or only those of their own teams. */
export const fanFilter = (
  user: { myTeams?: unknown } | null | undefined,
  match: LeagueMatch,
): boolean => {
  const teams = teamsInLeagueOf(user, match);
  return !teams.length || teamIds(match).some(id => teams.includes(Number(id)));
};

/** How far away a kick-off is: "in 25 min", "tomorrow". */
export const startsIn = (utcDate?: string, now = Date.now()): string => {
  const left = matchTime({ utcDate }) - now;
  if (Number.isNaN(left)) return '';
  if (left <= 0) return 'Kicking off';
  if (left < HOUR_MS) return `in ${Math.max(1, Math.round(left / MINUTE_MS))} min`;
  if (left < 24 * HOUR_MS) return `in ${Math.round(left / HOUR_MS)} h`;
  const days = Math.round(left / (24 * HOUR_MS));
  return days === 1 ? 'tomorrow' : `in ${days} days`;
};
