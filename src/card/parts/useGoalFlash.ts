import { useEffect, useRef, useState } from 'preact/hooks';
import type { Match } from '../../domain/match/match';
import { fullTimeScore } from '../../domain/match/matchStates';

const GOAL_FLASH_MS = 3500;

/** True for a moment after a goal of a live match. A goal that is taken back is none. */
export const useGoalFlash = (match: Match, isLive: boolean): boolean => {
  const [flashes, setFlashes] = useState(0);
  const score = fullTimeScore(match);
  const goals = score && score.h + score.a;
  const seen = useRef({ id: match.id, goals });

  useEffect(() => {
    const before = seen.current;
    seen.current = { id: match.id, goals: goals ?? (before.id === match.id ? before.goals : null) };
    const isGoal = before.id === match.id && goals !== null && before.goals !== null;
    if (isLive && isGoal && goals > before.goals!) setFlashes(count => count + 1);
  }, [match.id, goals]);

  useEffect(() => {
    if (!flashes) return;
    const timer = setTimeout(() => setFlashes(0), GOAL_FLASH_MS);
    return () => clearTimeout(timer);
  }, [flashes]);
  return flashes > 0;
};
