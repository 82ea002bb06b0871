import { useMemo } from 'preact/hooks';
import { useWatched } from '../core/page/useWatched';
import type { Services } from '../core/services';
import type { Match } from '../domain/match/match';
import { mergeLivePatches } from '../domain/match/matchStates';

type LiveList = Partial<Pick<Services['matches'], 'subscribeLive'>>;

/** Matches that were read once, with their scores as they stand now. */
export const useLiveScores = (repo: LiveList, matches: Match[]): Match[] => {
  const { subscribeLive } = repo;
  const { value: live } = useWatched<Match[]>(subscribeLive, [subscribeLive]);
  return useMemo(() => mergeLivePatches(matches, live), [matches, live]);
};
