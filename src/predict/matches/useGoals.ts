import { useEffect, useState } from 'preact/hooks';
import type { CardGoals } from '../../card/MatchCard';
import type { Services } from '../../core/services';

type Goals = Readonly<Record<string, CardGoals>>;

/** What the last visit knew: so the cards don't grow when the next one has heard of the goals again. */
let lastKnown: Goals | undefined;

/** Match id -> its goals, for all current matches. Undefined until they are known, and before there are matches. */
export const useGoals = (
  football: Pick<Services['matches'], 'subscribeEvents'>,
  hasMatches: boolean,
): Goals | undefined => {
  const [goals, setGoals] = useState(lastKnown);
  useEffect(() => {
    // The matches themselves come first: all go by one line.
    if (!hasMatches) return;
    return football.subscribeEvents(news => {
      lastKnown = news;
      setGoals(news);
    });
  }, [football, hasMatches]);
  return goals;
};
