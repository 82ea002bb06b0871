/** Where the server's jobs keep all football data; nobody else writes there. */
export const DB_CACHE_ROOT = 'cache_v2';

const MATCH_STATUSES = [
  'SCHEDULED',
  'TIMED',
  'IN_PLAY',
  'PAUSED',
  'HALFTIME',
  'FINISHED',
  'SUSPENDED',
  'AWARDED',
  'CANCELLED',
  'POSTPONED',
] as const;
export type MatchStatus = (typeof MATCH_STATUSES)[number];

/** Home win, draw, away win. */
export type Choice = 'W' | 'D' | 'L';

export type Side = 'home' | 'away';
export const SIDES: readonly Side[] = ['home', 'away'];
export const otherSide = (side: Side): Side => (side === 'home' ? 'away' : 'home');

/** Who gets the goal: an own goal counts for the others. */
export const creditedSide = ({ kind, side }: { kind: string; side: Side }): Side =>
  kind === 'og' ? otherSide(side) : side;

export interface TeamRef {
  id: number | string;
  name: string;
  /** Both hold the same short display name; readers take `short`, else `shortName`. */
  short?: string;
  shortName?: string;
  crest?: string;
}

export interface Goals {
  home: number | null;
  away: number | null;
}

/** One fixture, as the server's jobs write it. */
export interface Match {
  id: number | string;
  leagueId: number;
  /** Kick-off, ISO date and time in UTC. */
  utcDate: string;
  status: MatchStatus;
  minute?: number | string;
  matchday?: number;
  stage?: string;
  venue?: string | null;
  competition?: { id: number; name: string };
  homeTeam: TeamRef;
  awayTeam: TeamRef;
  score?: { fullTime?: Goals; halfTime?: Goals };
}

/** One goal or card of a match. */
export interface MatchMark {
  kind: 'goal' | 'pen' | 'og' | 'yellow' | 'red';
  side: Side;
  name: string;
  min: number;
  extra?: number;
}

export interface Player {
  id: number | string;
  name: string;
  position?: string;
  shirtNumber?: number;
  dateOfBirth?: string;
  nationality?: string;
  photo?: string | null;
  photoLinked?: boolean;
}

export interface Team extends TeamRef {
  tla?: string;
  venue?: string;
  capacity?: number;
  founded?: number;
  colors?: string;
  address?: string;
  website?: string;
  coach?: { name: string; nationality?: string; photo?: string };
  leagueIds?: number[];
  national?: boolean;
  squad?: Player[];
}
