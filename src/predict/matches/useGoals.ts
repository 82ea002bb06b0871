import { useEffect, useState } from 'preact/hooks';
import type { CardGoals } from '../../card/MatchCard';
import type { Services } from '../../core/services';

type Goals = Readonly<Record<string, CardGoals>>;

/** The goals that the last visit knew, so that the cards don't grow when the next one hears of them again. */
let lastKnown: Goals | undefined;

/** Match id -> its goals, for all current matches. Undefined until they are known, and before there are matches. */
export const useGoals = (
  football: Pick<Services['matches'], 'subscribeEvents'>,
  hasMatches: boolean,
): Goals | undefined => {
  const [goals, setGoals] = useState(lastKnown);
  useEffect(() => {
    // The matches themselves come first: everything shares one line.
    if (!hasMatches) return;
    return football.subscribeEvents(news => {
      lastKnown = news;
      setGoals(news);
    });
  }, [football, hasMatches]);
  return goals;
};
