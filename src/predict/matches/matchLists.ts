import { DAY_MS, HOUR_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import {
  canPredict,
  groupByDate,
  isCalledOff,
  isFinished,
  isLive,
  matchTime,
} from '../../domain/match/matchStates';
import type { Predictions } from '../../domain/people/user';

/** How far ahead the list looks at first, and how much further each time more is asked for. */
export const FIRST_WINDOW_MS = 10 * DAY_MS;
export const MORE_WINDOW_MS = 14 * DAY_MS;

/** This long after kick-off a match must be over, whatever its feed says. */
const OVER_AFTER_MS = 4 * HOUR_MS;
const MOST_DONE = 120;

export const TABS = ['all', 'unpredicted', 'history'] as const;
export type Tab = (typeof TABS)[number];

interface MatchLists {
  live: Match[];
  /** All that are still to come, the next first. */
  upcoming: Match[];
  done: Match[];
}

const mayWait = (match: Match): boolean => isCalledOff(match) || match.status === 'SUSPENDED';

const isOver = (match: Match, now: number): boolean =>
  isFinished(match) || (!mayWait(match) && now - matchTime(match) > OVER_AFTER_MS);

/** In order of kick-off; a match without one comes last. */
const byKickOff = (matches: readonly Match[]): Match[] => {
  const timed = matches.map(match => ({ match, at: matchTime(match) || Number.MAX_VALUE }));
  return timed.sort((a, b) => a.at - b.at).map(({ match }) => match);
};

export const listMatches = (matches: readonly Match[], now: number): MatchLists => {
  const lists: MatchLists = { live: [], upcoming: [], done: [] };
  for (const match of matches) {
    if (isOver(match, now)) lists.done.push(match);
    else if (isLive(match, now)) lists.live.push(match);
    else if (!isCalledOff(match)) lists.upcoming.push(match);
  }
  return {
    live: byKickOff(lists.live),
    upcoming: byKickOff(lists.upcoming),
    done: byKickOff(lists.done).reverse().slice(0, MOST_DONE),
  };
};

/** Matches that the person has a locked pick for come before those that they only watch. */
export const lockedFirst = (live: readonly Match[], picks: Predictions | undefined): Match[] => {
  const isLocked = ({ id }: Match): boolean => picks?.[id]?.confirmed === true;
  return [...live.filter(isLocked), ...live.filter(match => !isLocked(match))];
};

/** What can still be picked or locked, however far ahead. */
export const unpredicted = (
  { live, upcoming }: MatchLists,
  picks: Predictions | undefined,
  now: number,
): Match[] =>
  byKickOff([...live, ...upcoming]).filter(match => canPredict(match, picks?.[match.id], now));

/** The key of the section with live matches. */
export const LIVE = 'live';

export interface Section {
  key: string;
  title: string;
  matches: Match[];
}

const dayFormat = new Intl.DateTimeFormat(undefined, {
  weekday: 'long',
  month: 'short',
  day: 'numeric',
});

const byDay = (matches: readonly Match[]): Section[] =>
  groupByDate(matches).map(({ key, date, matches }) => ({
    key,
    title: Number.isNaN(Date.parse(date)) ? '' : dayFormat.format(Date.parse(date)),
    matches,
  }));

/** What a tab shows, and how many more matches come after the time that it covers. */
export const sectionsOf = (
  tab: Tab,
  lists: MatchLists,
  open: readonly Match[],
  until: number,
): { sections: Section[]; later: number } => {
  if (tab === 'unpredicted') return { sections: byDay(open), later: 0 };
  if (tab === 'history') return { sections: byDay(lists.done), later: 0 };
  const listed = lists.upcoming.filter(match => matchTime(match) <= until);
  const live = lists.live.length ? [{ key: LIVE, title: 'Live now', matches: lists.live }] : [];
  return {
    sections: [...live, ...byDay(listed)],
    later: lists.upcoming.length - listed.length,
  };
};
