import { DAY_MS, HOUR_MS, MINUTE_MS } from '../domain/base/time';
import type { Match } from '../domain/match/match';
import { isFinished, matchTime } from '../domain/match/matchStates';
import {
  type ChannelVideo,
  type MatchVideo,
  matchVideosFor,
  readChannelVideos,
} from './matchVideos';
import { createPacer } from './pacer';

/** A match that is over, and what the channels show of it. */
export interface RecapRow {
  match: Match;
  /** Kick-off, ms. */
  ko: number;
  videos: MatchVideo[];
}

interface RecapOptions {
  now?: number;
  days?: number;
  max?: number;
  /** What else is played in the leagues, where the list holds one club's matches only. */
  allMatches?: readonly Match[];
}

interface StepControls {
  /** Gets the rows found so far after every step. */
  onPartial?(rows: RecapRow[]): void;
  cancelled?(): boolean;
  /** Matches between two pauses. */
  step?: number;
}

const FRESH_MS = 3 * HOUR_MS;
/** Clocks differ a little. */
const AHEAD_MS = MINUTE_MS;
const DAYS = 7;
const MOST_ROWS = 60;
const STEP = 3;

const listOf = <T>(value: readonly T[] | null | undefined): readonly T[] =>
  Array.isArray(value) ? value : [];

const isRecent = (match: Match, now: number, days: number): boolean => {
  const kickOff = isFinished(match) ? matchTime(match) : 0;
  return kickOff > 0 && kickOff <= now && kickOff >= now - days * DAY_MS;
};

/** The match first, then its goals; what plays on the video site alone comes last. */
const inRecapOrder = (videos: readonly MatchVideo[]): MatchVideo[] => {
  const place = ({ kind, emb }: MatchVideo): number =>
    (kind === 'goal' ? 1 : 0) + (emb === false ? 2 : 0);
  return videos
    .filter(({ kind }) => kind === 'highlights' || kind === 'goal')
    .sort((a, b) => place(a) - place(b));
};

const recapRowFor = (
  match: Match,
  allMatches: readonly Match[],
  sourceItems: readonly ChannelVideo[],
): RecapRow[] => {
  const videos = inRecapOrder(matchVideosFor(match, { sourceItems, allMatches }));
  return videos.length ? [{ match, ko: matchTime(match), videos }] : [];
};

const newestFirst = (rows: readonly RecapRow[], max: number): RecapRow[] =>
  [...rows].sort((a, b) => b.ko - a.ko).slice(0, max);

/** The finished matches of the last days that have a video. */
export const buildRecaps = (
  matches: readonly Match[] | null | undefined,
  feedVideos: readonly ChannelVideo[] | null | undefined,
  { now = Date.now(), days = DAYS, max = MOST_ROWS, allMatches }: RecapOptions = {},
): RecapRow[] => {
  const due = listOf(matches);
  const rows = due
    .filter(match => isRecent(match, now, days))
    .flatMap(match => recapRowFor(match, allMatches ?? due, listOf(feedVideos)));
  return newestFirst(rows, max);
};

/** `buildRecaps` in small steps, so that the page stays alive. Null when it was cancelled. */
export const buildRecapsStepwise = async (
  matches: readonly Match[] | null | undefined,
  feedVideos: readonly ChannelVideo[] | null | undefined,
  { now = Date.now(), days = DAYS, max = MOST_ROWS }: RecapOptions = {},
  { onPartial, cancelled, step = STEP }: StepControls = {},
): Promise<RecapRow[] | null> => {
  const all = listOf(matches);
  const sourceItems = listOf(feedVideos);
  const due = all
    .filter(match => isRecent(match, now, days))
    .sort((a, b) => matchTime(b) - matchTime(a));
  const rows: RecapRow[] = [];
  const pacer = createPacer();
  for (let place = 0; place < due.length; place += step) {
    if (cancelled?.()) return null;
    for (const match of due.slice(place, place + step)) {
      await pacer.run(readChannelVideos(match, { sourceItems, allMatches: all }));
      rows.push(...recapRowFor(match, all, sourceItems));
    }
    onPartial?.(newestFirst(rows, max));
    await pacer.rest();
  }
  return newestFirst(rows, max);
};

const speaks = ({ lang }: MatchVideo, code: string): boolean => !lang || lang === code;

/** Videos without a language suit everybody. */
export const filterRecapsByLanguage = (rows: RecapRow[], code: string): RecapRow[] =>
  code
    ? rows
        .map(row => ({ ...row, videos: row.videos.filter(video => speaks(video, code)) }))
        .filter(row => row.videos.length > 0)
    : rows;

export const filterRecapsByLeague = (rows: RecapRow[], leagueId?: number | null): RecapRow[] =>
  leagueId ? rows.filter(row => row.match.leagueId === leagueId) : rows;

/** Leagues with their number of recaps, the busiest first. */
export const recapLeagueCounts = (rows: readonly RecapRow[]): { id: number; count: number }[] => {
  const counts = new Map<number, number>();
  for (const { match } of rows) {
    if (match.leagueId) counts.set(match.leagueId, (counts.get(match.leagueId) ?? 0) + 1);
  }
  return [...counts]
    .map(([id, count]) => ({ id, count }))
    .sort((a, b) => b.count - a.count || a.id - b.id);
};

export const recapCounts = (rows: readonly RecapRow[]): { matches: number; videos: number } => ({
  matches: rows.length,
  videos: rows.reduce((sum, row) => sum + row.videos.length, 0),
});

const languageScore = (lang: string | null | undefined, code: string): number => {
  if (!code || lang === code) return 0;
  return lang ? 1 : 0.5;
};

/** Videos as somebody wants to watch them: the match before its goals, playable ones first, then by language. */
export const orderVideosByLanguage = (
  videos: readonly MatchVideo[],
  code: string,
): MatchVideo[] => {
  const score = ({ kind, emb, lang }: MatchVideo): number =>
    (kind === 'highlights' ? 0 : 4) + (emb === false ? 2 : 0) + languageScore(lang, code);
  return [...videos].sort((a, b) => score(a) - score(b));
};

interface Dated {
  ts?: number | null;
}

export const newestVideoTs = (items: readonly Dated[]): number =>
  items.reduce((newest, { ts }) => Math.max(newest, ts ?? 0), 0);

export const isFeedFresh = (items: readonly Dated[], now = Date.now()): boolean => {
  const newest = newestVideoTs(items);
  return newest > 0 && now - newest >= -AHEAD_MS && now - newest < FRESH_MS;
};

/** A short text that changes whenever the videos do. */
export const feedFingerprint = (
  items: readonly (Dated & { id?: string })[] | null | undefined,
): string => {
  if (!Array.isArray(items)) return '-';
  let hash = 0;
  for (const { id = '' } of items) {
    for (let place = 0; place < id.length; place++) {
      hash = (Math.imul(hash, 31) + id.charCodeAt(place)) | 0;
    }
  }
  return `${items.length}|${newestVideoTs(items)}|${hash >>> 0}`;
};
