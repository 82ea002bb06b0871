import { useMemo, useState } from 'preact/hooks';
import { useClock } from '../../core/page/useNow';
import { useStill } from '../../core/ui/useStill';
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

/** Long enough to look for the next match, or to watch the scene of a lock. */
const REST_MS = 4000;

/** Which matches the page shows, by tab, league and time. */
export const useMatchLists = (listed: readonly Match[], player: UserRecord) => {
  const { myTeams, predictions } = player;
  const [tab, setTab] = useVisitState<Tab>('tab', 'all');
  const [league, setLeague] = useVisitState<number | undefined>('league', undefined);
  const [ahead, setAhead] = useState(FIRST_WINDOW_MS);
  const now = useClock();
  const newest = useMemo(() => ({ fixtures: listed, at: now }), [listed, now]);
  const { fixtures, at } = useStill(newest, {
    restMs: REST_MS,
    // The first list waits for nobody.
    choice: [tab, league, ahead, listed.length > 0].join(),
    isBusy: Object.values(predictions ?? {}).some(pick => pick.isSending),
  });
  // A match that is locked in the tab of open ones stays there until the tab is left, to be seen locked.
  const [picksBefore, setPicksBefore] = useState(predictions);

  const own = useMemo(
    () => fixtures.filter(match => fanFilter({ myTeams }, match)),
    [fixtures, myTeams],
  );
  const lists = useMemo(() => {
    const ofLeague = own.filter(match => league === undefined || matchLeagueId(match) === league);
    return listMatches(ofLeague, at);
  }, [own, league, at]);
  const open = useMemo(() => unpredicted(lists, predictions, at), [lists, predictions, at]);
  const live = lockedFirst(lists.live, predictions);
  const shown = useMemo(
    () => sectionsOf(tab, { ...lists, live }, unpredicted(lists, picksBefore, at), at + ahead),
    [tab, lists, live.map(({ id }) => id).join(), picksBefore, ahead],
  );
  // Places may be old, but what the cards say is true: a match that has kicked off says so.
  const sections = useMemo(() => {
    if (fixtures === listed) return shown.sections;
    const byId = new Map(listed.map(match => [match.id, match]));
    return shown.sections.map(section => ({
      ...section,
      matches: section.matches.map(match => byId.get(match.id) ?? match),
    }));
  }, [shown, fixtures, listed]);

  return {
    now,
    /** The time that the list shows: earlier than now while somebody touches it. */
    at,
    /** All of the person's matches, whatever league is chosen. */
    own,
    sections,
    later: shown.later,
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
