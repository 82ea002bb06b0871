import { childrenOf } from '../../../domain/base/childrenOf';
import type { OnError, Stop } from '../../../domain/base/dbAdapter';
import { isRecord } from '../../../domain/base/isRecord';
import { toList } from '../../../domain/base/toList';
import type { ScorerRow, StandingRow } from '../../../domain/clubs/footballRecords';
import type { SeasonWindows } from '../../../domain/match/leagues';
import type { Match } from '../../../domain/match/match';
import { isStaleLive } from '../../../domain/match/matchStates';
import { normalizeMatches } from '../../../domain/match/normalizeMatch';
import { pageNow } from '../../page/pageClock';
import { rememberSoon } from '../matchMemo';
import { type FootballNodes, numberOrNull, readDataWrapper } from './footballNodes';

export interface Fixtures {
  matches: Match[];
  /** When the server wrote them, ms. */
  ts: number | null;
}

const readFixtures = (node: unknown, leagueId: number | string): Fixtures => {
  const { items, ts } = readDataWrapper<unknown>(node);
  const matches = normalizeMatches(items);
  rememberSoon(matches, Number(leagueId));
  return { matches, ts };
};

const isSeason = (season: unknown): boolean =>
  isRecord(season) && Number.isFinite(season.start) && Number.isFinite(season.end);

/** Scorers as the server counted them, for leagues whose source has no list. */
export const scorersFromTally = (rows: unknown): ScorerRow[] =>
  childrenOf(rows)
    .filter((row): row is [string, Record<string, unknown>] => isRecord(row[1]))
    .map(([id, { name, teamId, teamName, goals, penalties }]) => ({
      playerId: /^\d+$/.test(id) ? Number(id) : id,
      name: String(name ?? ''),
      teamId: teamId as number | string,
      teamName: String(teamName ?? ''),
      played: null,
      goals: Number(goals) || 0,
      assists: null,
      penalties: Number(penalties) || 0,
      tally: true as const,
    }))
    .sort((a, b) => b.goals - a.goals || a.name.localeCompare(b.name));

/** Fixtures, the live list, tables and scorers. */
export const createLeagueReads = (nodes: FootballNodes) => {
  const fetchTally = async (leagueId: number | string): Promise<Record<string, unknown>> => {
    const tally = await nodes.one('scorersTally', leagueId);
    return isRecord(tally) ? tally : {};
  };

  return {
    fetchFixtures: async (leagueId: number | string): Promise<Fixtures> =>
      readFixtures(await nodes.one('fixtures', leagueId), leagueId),

    subscribeFixtures: (
      leagueId: number | string,
      onFixtures: (fixtures: Fixtures) => void,
      onError?: OnError,
    ): Stop =>
      nodes.watchFresh(
        'fixtures',
        leagueId,
        node => onFixtures(readFixtures(node, leagueId)),
        onError,
      ),

    subscribeLive: (onMatches: (matches: Match[]) => void, onError?: OnError): Stop =>
      nodes.watchAll(
        'live',
        node => {
          const listed = toList(isRecord(node) ? node.matches : null);
          const matches = normalizeMatches(listed).filter(match => !isStaleLive(match, pageNow()));
          rememberSoon(matches);
          onMatches(matches);
        },
        onError,
      ),

    fetchStandings: async (
      leagueId: number | string,
    ): Promise<{ rows: StandingRow[]; ts: number | null }> => {
      const node = await nodes.one('standings', leagueId);
      const { items: rows, ts } = readDataWrapper<StandingRow>(node);
      return { rows, ts };
    },

    fetchScorers: async (leagueId: number | string): Promise<ScorerRow[]> => {
      const { items } = readDataWrapper<ScorerRow>(await nodes.one('scorers', leagueId));
      return items.length ? items : scorersFromTally((await fetchTally(leagueId)).rows);
    },

    /** Since when the server has counted the goals itself. */
    fetchScorersSince: async (leagueId: number | string): Promise<number | null> =>
      numberOrNull((await fetchTally(leagueId)).since),

    fetchSeasons: async (): Promise<SeasonWindows> => {
      const seasons = childrenOf(await nodes.all('seasons'));
      return Object.fromEntries(seasons.filter(([, season]) => isSeason(season))) as SeasonWindows;
    },
  };
};
