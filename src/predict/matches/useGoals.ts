import { useEffect, useState } from 'preact/hooks';
import type { CardGoals } from '../../card/MatchCard';
import type { Services } from '../../core/services';

type Goals = Readonly<Record<string, CardGoals>>;

/** What the last visit knew: so the cards don't grow when the next one has heard of the goals again. */
let lastKnown: Goals = {};

/** Match id -> its goals, for all current matches. */
export const useGoals = (football: Pick<Services['matches'], 'subscribeEvents'>): Goals => {
  const [goals, setGoals] = useState(lastKnown);
  useEffect(
    () =>
      football.subscribeEvents(news => {
        lastKnown = news;
        setGoals(news);
      }),
    [football],
  );
  return goals;
};
