import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import type { CardGoals } from '../MatchCard';

/** Match id -> its goals, for all current matches. */
export const useGoals = (
  football: Pick<Services['matches'], 'subscribeEvents'>,
): Readonly<Record<string, CardGoals>> => {
  const [goals, setGoals] = useState<Readonly<Record<string, CardGoals>>>({});
  useEffect(() => football.subscribeEvents(setGoals), [football]);
  return goals;
};
