import type { SeasonSum } from '../../../domain/clubs/seasonSum';
import type { SquadPlayer } from '../../../domain/clubs/squads';
import type { ScorerStats } from '../useClubData';

/** The player of a squad with the most goals, then the most assists. */
export const topScorerOf = (
  squad: readonly SquadPlayer[],
  stats: ScorerStats | undefined,
): { scorer: SeasonSum; photo?: string | null } | null => {
  const scorers = squad.flatMap(({ id, photo }) => {
    const scorer = stats?.get(id);
    return scorer && scorer.goals > 0 ? [{ scorer, photo }] : [];
  });
  const [top] = scorers.sort(
    (a, b) => b.scorer.goals - a.scorer.goals || (b.scorer.assists ?? 0) - (a.scorer.assists ?? 0),
  );
  return top ?? null;
};
