import { useEffect, useMemo, useState } from 'preact/hooks';
import { fanFilter } from '../../domain/follows';
import type { Match } from '../../domain/match';
import { matchLeagueId } from '../../domain/matchStates';
import type { UserRecord } from '../../domain/user';
import {
  FIRST_WINDOW_MS,
  listMatches,
  MORE_WINDOW_MS,
  sectionsOf,
  type Tab,
  unpredicted,
} from './matchLists';

const CLOCK_MS = 30_000;

const useClock = (): number => {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const clock = setInterval(() => setNow(Date.now()), CLOCK_MS);
    return () => clearInterval(clock);
  }, []);
  return now;
};

/** Which matches the page shows, by tab, league and time. */
export const useMatchLists = (fixtures: readonly Match[], player: UserRecord) => {
  const now = useClock();
  const [tab, setTab] = useState<Tab>('all');
  const [league, setLeague] = useState<number>();
  const [ahead, setAhead] = useState(FIRST_WINDOW_MS);
  const { myTeams, predictions } = player;

  const own = useMemo(
    () => fixtures.filter(match => fanFilter({ myTeams }, match)),
    [fixtures, myTeams],
  );
  const lists = useMemo(() => {
    const ofLeague = own.filter(match => league === undefined || matchLeagueId(match) === league);
    return listMatches(ofLeague, now);
  }, [own, league, now]);
  const open = useMemo(() => unpredicted(lists, predictions, now), [lists, predictions, now]);
  // A pick changes what is open, and with it only the tab that lists that.
  const listed = tab === 'unpredicted' ? open : lists;
  const shown = useMemo(() => sectionsOf(tab, lists, open, now + ahead), [tab, listed, ahead]);

  return {
    now,
    /** All of the person's matches, whatever league is chosen. */
    own,
    ...shown,
    counts: { unpredicted: open.length, history: lists.done.length },
    tab,
    setTab,
    league,
    setLeague,
    showLater: (): void => setAhead(ahead + MORE_WINDOW_MS),
  };
};
