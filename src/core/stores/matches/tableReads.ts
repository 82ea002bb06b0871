import { childrenOf } from '../../../domain/base/childrenOf';
import { isRecord } from '../../../domain/base/isRecord';
import type { ScorerRow, StandingRow } from '../../../domain/clubs/footballRecords';
import { type FootballNodes, numberOrNull, readDataWrapper } from './footballNodes';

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

/** A league's table and its scorers. */
export const createTableReads = (nodes: FootballNodes) => {
  const fetchTally = async (leagueId: number | string): Promise<Record<string, unknown>> => {
    const tally = await nodes.one('scorersTally', leagueId);
    return isRecord(tally) ? tally : {};
  };

  return {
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
  };
};
