import { useEffect, useMemo } from 'preact/hooks';
import type { FixturesState } from '../../clubs/useMyFixtures';
import { useLoaded } from '../../core/page/useLoaded';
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

/** The leagues beyond the shown ones that may tell how a pick turned out. A pick that names none may be in any. */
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
  const isReady = status === 'ready';
  const known = useMemo(
    (): MatchesById => (isReady ? matchesById(matches) : {}),
    [matches, isReady],
  );
  const isOn = key !== '' && status !== 'loading';
  const wanted = isOn ? leaguesToFetch(pending, known, isReady ? leagues : []) : [];
  const others = useLoaded(
    wanted.length > 0 &&
      (async () => matchesById((await fetchLeagueMatches(football, wanted)).flat())),
    [football, wanted.join()],
  );

  useEffect(() => {
    if (!isOn || others.isLoading) return;
    const results = settlePredictions(player, { ...others.value, ...known });
    if (!Object.keys(results).length) return;
    settle(results);
    nudgeBoardRebuild();
  }, [key, isOn, known, others.value, others.isLoading]);
};
