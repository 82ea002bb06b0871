/*
 * Makes a row for each league, in the order given, with the source of its data and a verdict on
 * its ESPN live feed. The verdict combines the league's own settings with the state recorded at
 * the last feed check, which is looked up by league id.
 */
import type { Level } from '../../core/ui/Level';
import type { LiveFeedState } from '../../domain/clubs/footballRecords';
import { ACTIVE_LEAGUES, type League, liveFeedSlug } from '../../domain/match/leagues';
import { feedCheckAgo } from './spans';

/** Where each league's data comes from, and whether the live feed watches it. */

export const DATA_SOURCE_LABELS: Readonly<Record<string, string | undefined>> = {
  fd: 'football-data',
  espn: 'ESPN',
  sofascore: 'Sofascore (RapidAPI, limited)',
  sap: 'SportsAPI Pro (free, daily schedule)',
};

export interface CoverageRow {
  id: number;
  name: string;
  data: string;
  live: string;
  level: Level;
}

type Feeds = Readonly<Record<string, LiveFeedState | undefined>>;
type Live = readonly [Level, string];

/**
 * The age is left out when the check has no time. With one from 2 hours ago the middle reads
 * "(HTTP 403), 2 h ago:".
 */
const refusal = (error: string, ts: number | undefined, now: number): string => {
  const checked = ts ? `, ${feedCheckAgo(ts, now)}` : '';
  return `ESPN refused the server at the last live check (${error})${checked}: the server retries another way, see "ESPN and the server" above`;
};

/**
 * The first case that applies decides, so an error is reported before the match counts are looked
 * at.
 */
const liveOf = (league: League, feed: LiveFeedState | undefined, now: number): Live => {
  if (!liveFeedSlug(league)) return ['bad', 'none (refreshes only on the slow job)'];
  if (!feed) {
    const isDoubtful = league.source === 'sofascore';
    return [isDoubtful ? 'warn' : 'ok', 'ESPN live feed (not confirmed yet)'];
  }
  const error = String(feed.error ?? '');
  // The word boundaries make "HTTP 400" match but not "code 4000", which goes on to the general
  // failure below.
  if (/\b400\b/.test(error)) {
    return [
      'warn',
      'ESPN does not carry this league (it answers 400): no instant live feed, scores refresh on the slower job',
    ];
  }
  if (/\b(403|429)\b/.test(error)) return ['warn', refusal(error, feed.ts, now)];
  if (error) return ['bad', `ESPN failed: ${error}`];
  // Tested before `aligned`, since a feed that lists no matches can have none aligned either and
  // would be blamed on team names.
  if (feed.espn === 0) return ['bad', 'ESPN lists no matches (probably not covered)'];
  if (feed.aligned === 0) return ['warn', 'ESPN answers but team names do not match'];
  return ['ok', 'ESPN live feed, confirmed'];
};

export const leagueCoverage = (
  leagues: readonly League[] = ACTIVE_LEAGUES,
  feeds: Feeds = {},
  now = Date.now(),
): CoverageRow[] =>
  leagues.map(league => {
    const { id, name, source } = league;
    const [level, live] = liveOf(league, feeds[id], now);
    // A source without a label is shown by its raw code.
    return { id, name, data: DATA_SOURCE_LABELS[source] ?? source, live, level };
  });
