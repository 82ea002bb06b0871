import { useMemo, useState } from 'preact/hooks';
import { useClock } from '../../core/page/useNow';
import { useVisitState } from '../../core/ui/useVisitState';
import type { Match } from '../../domain/match/match';
import { matchLeagueId } from '../../domain/match/matchStates';
import { fanFilter } from '../../domain/people/follows';
import type { UserRecord } from '../../domain/people/user';
import {
  FIRST_WINDOW_MS,
  listMatches,
  lockedFirst,
  MORE_WINDOW_MS,
  sectionsOf,
  type Tab,
  unpredicted,
} from './matchLists';
import { useStillDuringLocks } from './useStillDuringLocks';

/** Which matches the page shows, by tab, league and time. */
export const useMatchLists = (listed: readonly Match[], player: UserRecord) => {
  const { myTeams, predictions } = player;
  const news = { fixtures: listed, now: useClock() };
  const { fixtures, now } = useStillDuringLocks(news, predictions);
  const [tab, setTab] = useVisitState<Tab>('tab', 'all');
  const [league, setLeague] = useVisitState<number | undefined>('league', undefined);
  const [ahead, setAhead] = useState(FIRST_WINDOW_MS);
  // What is locked in the tab of open matches stays there, to be seen locked, until the tab is left.
  const [picksBefore, setPicksBefore] = useState(predictions);

  const own = useMemo(
    () => fixtures.filter(match => fanFilter({ myTeams }, match)),
    [fixtures, myTeams],
  );
  const lists = useMemo(() => {
    const ofLeague = own.filter(match => league === undefined || matchLeagueId(match) === league);
    return listMatches(ofLeague, now);
  }, [own, league, now]);
  const open = useMemo(() => unpredicted(lists, predictions, now), [lists, predictions, now]);
  const live = lockedFirst(lists.live, predictions);
  const shown = useMemo(
    () => sectionsOf(tab, { ...lists, live }, unpredicted(lists, picksBefore, now), now + ahead),
    [tab, lists, live.map(({ id }) => id).join(), picksBefore, ahead],
  );

  return {
    now,
    /** All of the person's matches, whatever league is chosen. */
    own,
    ...shown,
    /** The next match that can be picked. */
    firstOpen: open[0],
    counts: { unpredicted: open.length, history: lists.done.length },
    tab,
    setTab: (chosen: Tab): void => {
      setTab(chosen);
      setPicksBefore(predictions);
    },
    league,
    setLeague,
    showLater: (): void => setAhead(ahead + MORE_WINDOW_MS),
  };
};
