import { useMemo } from 'preact/hooks';
import { useLoaded, useLoadedByKey } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { recallMatch } from '../../core/stores/matchMemo';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import type { UserRecord } from '../../domain/people/user';
import { fillResultGaps } from '../../domain/picks/resultGaps';
import { computeResultStats, type ResultStats } from '../../domain/picks/resultStats';
import { buildResultRows, type ResultRow } from '../../domain/picks/results';
import { fetchLeagueMatches, matchesById } from '../leagueMatches';

type HistoryReads = Pick<Services['matches'], 'fetchFixtures' | 'fetchTeam'>;

const leaguesOf = (user: UserRecord): string => {
  const locked = Object.values(user.predictions ?? {}).filter(pick => pick?.confirmed);
  const ids = new Set(locked.flatMap(({ leagueId }) => (leagueId ? [String(leagueId)] : [])));
  return [...ids].sort().join();
};

interface History {
  rows: ResultRow[];
  stats: ResultStats;
  /** Whether the matches are still on their way. */
  isLoading: boolean;
}

/** The person's locked picks with the matches that are still listed. */
export const useHistory = (reads: HistoryReads, user: UserRecord): History => {
  const leagues = leaguesOf(user);
  // All leagues at once, or the list would jump.
  const loaded = useLoaded(
    leagues &&
      (async () => matchesById((await fetchLeagueMatches(reads, leagues.split(','))).flat())),
    [reads, leagues],
  );
  const { value: known } = loaded;
  const isLoading = loaded.isLoading || loaded.isPartial;
  return useMemo(() => {
    const rows = buildResultRows(user, known);
    return { rows, stats: computeResultStats(rows, user), isLoading };
  }, [user, known, isLoading]);
};

const teamsOfGaps = (rows: readonly ResultRow[]): string[] => {
  const ids = rows.filter(row => row.gap).flatMap(({ homeId, awayId }) => [homeId, awayId]);
  return [...new Set(ids.filter(id => id !== null).map(String))];
};

/** Names the teams of matches that have left the fixtures. While fixtures load, every row looks like one. */
export const useFilledRows = (
  reads: HistoryReads,
  rows: readonly ResultRow[],
  isLoading: boolean,
): ResultRow[] => {
  const teams = isLoading ? [] : teamsOfGaps(rows);
  const clubs = useLoadedByKey<TeamRecord | null>(reads, teams, async ids => {
    const found = await Promise.all(ids.map(id => reads.fetchTeam(id).catch(() => null)));
    return Object.fromEntries(ids.map((id, place) => [id, found[place] ?? null]));
  });
  return useMemo(() => {
    const known = Object.entries(clubs).filter((club): club is [string, TeamRecord] => !!club[1]);
    return fillResultGaps(rows, Object.fromEntries(known), recallMatch);
  }, [rows, clubs]);
};
