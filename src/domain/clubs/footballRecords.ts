import type { Side, Team, TeamRef } from '../match/match';
import type { Lineups } from './lineups';
import type { SquadPlayer } from './squads';

/** Football data as the pages get it from what the server's jobs write. */

export interface StandingRow {
  position: number;
  team: TeamRef;
  playedGames: number;
  won: number;
  draw: number;
  lost: number;
  goalsFor: number;
  goalsAgainst: number;
  goalDifference: number;
  points: number;
  /** In tables with several groups. */
  group?: string;
}

export interface ScorerRow {
  playerId: number | string;
  name: string;
  teamId: number | string;
  teamName: string;
  played: number | null;
  goals: number;
  assists: number | null;
  penalties: number;
  /** Counted by the server itself, from a certain day on: see `fetchScorersSince`. */
  tally?: true;
}

export type TeamRecord = Omit<Team, 'squad' | 'leagueIds' | 'national'> & {
  national: boolean;
  squad: SquadPlayer[];
  leagueIds: number[];
};

/** A player's figures in the fantasy game of the English top league. */
export interface FplStats {
  minutes?: number;
  starts?: number;
  goals?: number;
  assists?: number;
  cleanSheets?: number;
  yellow?: number;
  red?: number;
  saves?: number;
  points?: number;
  news?: string;
  photo?: string;
}

export interface TeamArt {
  badge: string | null;
  banner: string | null;
  fanart: string[];
  stadiumPhoto: string | null;
  jersey: string | null;
  /** Website, x, instagram and others -> address. */
  links: Record<string, string>;
}

export interface VideoItem {
  id: string;
  title: string;
  ts: number | null;
  thumb: string;
  url: string;
}

export interface HeadToHead {
  total: number;
  homeWins: number;
  draws: number;
  awayWins: number;
  homeGoals: number;
  awayGoals: number;
  matches: { date: string; home: string; away: string; hg: number; ag: number }[];
}

export interface AiNote {
  kind: 'preview' | 'recap';
  text: string;
  ts: number | null;
}

export interface StatLine {
  label: string;
  home: number | string;
  away: number | string;
}

/** One line of play-by-play, with the minute as its source writes it. */
export interface CommentaryLine {
  min?: string;
  text: string;
  type?: string;
  team?: string;
}

/** What is known of a match while it is played. */
export interface MatchDetail {
  lineups?: Lineups;
  stats?: StatLine[];
  commentary?: CommentaryLine[];
  goals?: { min: number; who: string; assist?: string }[];
  videos?: { title: string; hls?: string; mp4?: string; thumb?: string; ts?: number }[];
}

/** A group of figures: name, home, away, and both as numbers. */
export interface InsightGroup {
  g: string;
  items: { n: string; h: string; a: string; hv: number; av: number }[];
}

/** Side 0 is home; `x` counts from the attacked goal, both in percent. */
export interface MatchShot {
  k: 'goal' | 'save' | 'miss' | 'block' | 'post';
  s: 0 | 1;
  m: number;
  n: string;
  x: number;
  y: number;
}

/** A substitution, a video decision or the added time. */
export interface MatchIncident {
  k: 'sub' | 'var' | 'inj';
  m: number;
  x?: number;
  s?: 0 | 1;
  a?: string;
  b?: string;
  t?: string;
  c?: 0 | 1;
  n?: number;
}

/** What is known of a match once it is over; the short names are the stored ones. */
export interface MatchStats {
  stats: InsightGroup[];
  shots: MatchShot[];
  /** Who pressed whom: minute and strength. */
  graph: [minute: number, value: number][];
  inc: MatchIncident[];
  best: { [side in Side]?: { name: string; rating: number } };
  ts: number | null;
}

/** How the live feed of a league last went. */
export interface LiveFeedState {
  error?: string;
  ts?: number;
  /** Matches that the feed listed, and those of them that were recognised. */
  espn?: number;
  aligned?: number;
  unmatched?: string[];
}
