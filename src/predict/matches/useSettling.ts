import { useEffect, useRef } from 'preact/hooks';
import type { FixturesState } from '../../clubs/useMyFixtures';
import type { Services } from '../../core/services';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import type { PredictionRecord, Predictions } from '../../domain/people/user';
import { settlePredictions } from '../../domain/picks/settling';
import { fetchLeagueMatches, matchesById } from '../leagueMatches';
import { nudgeBoardRebuild } from '../nudgeBoardRebuild';
import type { Picks } from '../usePicks';

type MatchesById = Record<string, Match>;

const pendingPicks = (picks: Predictions = {}): [id: string, pick: PredictionRecord][] =>
  Object.entries(picks).filter(([, pick]) => pick.confirmed && !pick.result);

/** The leagues beyond the shown ones that may know how a pick turned out. One that names none may be anywhere. */
const leaguesToFetch = (
  pending: readonly [string, PredictionRecord][],
  known: MatchesById,
  shownLeagues: readonly number[],
): number[] => {
  const unknown = pending
    .filter(([id]) => !known[id])
    .map(([, pick]) => Number(pick.leagueId || 0));
  if (unknown.includes(0)) return ACTIVE_LEAGUES.map(({ id }) => id);
  return [...new Set(unknown)].filter(id => !shownLeagues.includes(id)).sort((a, b) => a - b);
};

/** Shows the results of picks as soon as their matches are over, before the server has settled them. */
export const useSettling = (
  football: Pick<Services['matches'], 'fetchFixtures'>,
  { status, matches }: FixturesState,
  leagues: readonly number[],
  { player, settle }: Pick<Picks, 'player' | 'settle'>,
): void => {
  const pending = pendingPicks(player.predictions);
  const key = pending
    .map(([id]) => id)
    .sort()
    .join();
  const fetched = useRef<{ leagues: string; matches: Promise<MatchesById> } | null>(null);

  useEffect(() => {
    if (!key || status === 'loading') return;
    let isCurrent = true;
    const isReady = status === 'ready';
    const known = isReady ? matchesById(matches) : {};

    const fetchOthers = (): Promise<MatchesById> => {
      const wanted = leaguesToFetch(pending, known, isReady ? leagues : []);
      if (wanted.length && fetched.current?.leagues !== wanted.join()) {
        const found = fetchLeagueMatches(football, wanted).then(lists => matchesById(lists.flat()));
        fetched.current = { leagues: wanted.join(), matches: found };
      }
      return fetched.current?.matches ?? Promise.resolve({});
    };

    fetchOthers().then(others => {
      if (!isCurrent) return;
      const results = settlePredictions(player, { ...others, ...known });
      if (!Object.keys(results).length) return;
      settle(results);
      nudgeBoardRebuild();
    });
    return () => {
      isCurrent = false;
    };
  }, [key, status, matches]);
};
