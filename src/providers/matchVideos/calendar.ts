import type { Match } from '../../domain/match/match';
import { matchTime } from '../../domain/match/matchStates';

type Fixture = Pick<Match, 'id' | 'utcDate' | 'homeTeam' | 'awayTeam'>;

interface Entry {
  id: Match['id'];
  kickOff: number;
}

const calendars = new WeakMap<readonly Fixture[], ReadonlyMap<unknown, Entry[]>>();

/** Notes who plays when, once for each list. */
export const prepareCalendar = (matches: readonly Fixture[]): ReadonlyMap<unknown, Entry[]> => {
  const known = calendars.get(matches);
  if (known) return known;
  const calendar = new Map<unknown, Entry[]>();
  for (const match of matches) {
    const entry = { id: match.id, kickOff: matchTime(match) };
    for (const id of [match.homeTeam?.id, match.awayTeam?.id]) {
      const entries = calendar.get(id);
      if (entries) entries.push(entry);
      else calendar.set(id, [entry]);
    }
  }
  calendars.set(matches, calendar);
  return calendar;
};

/** Whether one of the clubs has another match with such a kick-off. A club without an id has no calendar. */
export const playsAnother = (
  matches: readonly Fixture[],
  match: Fixture,
  clubs: readonly (Fixture['homeTeam'] | undefined)[],
  isThen: (kickOff: number) => boolean,
): boolean =>
  clubs.some(club => {
    if (club?.id === undefined || club.id === null) return false;
    const entries = prepareCalendar(matches).get(club.id) ?? [];
    return entries.some(({ id, kickOff }) => id !== match.id && isThen(kickOff));
  });
