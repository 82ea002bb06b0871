import { type Random, shuffled } from '../random';
import { type Diary, type Meeting, sharesGround } from './diary';

export type Timed<M extends Meeting> = M & { kickOff: number };

const MOST_TRIES = 40;

/** Gives each meeting a place in the list of times; others only move for one that finds none. */
const matchUp = (
  meetings: readonly Meeting[],
  times: readonly number[],
  isFree: Diary['isFree'],
): number[] | null => {
  const owners = new Map<number, number>();
  const places = [...times.keys()];
  const openTo = meetings.map(meeting => places.filter(place => isFree(meeting, times[place]!)));
  const seat = (meeting: number, asked: Set<number>): boolean => {
    const open = openTo[meeting]!;
    const empty = open.find(place => !owners.has(place));
    const place =
      empty ??
      open.find(taken => {
        if (asked.has(taken)) return false;
        asked.add(taken);
        return seat(owners.get(taken)!, asked);
      });
    if (place === undefined) return false;
    owners.set(place, meeting);
    return true;
  };
  if (!meetings.every((_, meeting) => seat(meeting, new Set()))) return null;
  const seats: number[] = [];
  for (const [place, meeting] of owners) seats[meeting] = place;
  return seats;
};

/**
 * Plays all meetings at these times, one at each. The first ones get the first times if possible. Null when a side
 * would have too little rest, or a ground two matches in one day.
 */
export const giveTimes = <M extends Meeting>(
  diary: Diary,
  meetings: readonly M[],
  times: readonly number[],
  random: Random,
): Timed<M>[] | null => {
  for (let attempt = 0; attempt < MOST_TRIES; attempt++) {
    const order = attempt ? shuffled(random, times) : times;
    const places = matchUp(meetings, order, diary.isFree);
    if (!places) return null;
    const timed = meetings.map((meeting, n) => ({ ...meeting, kickOff: order[places[n]!]! }));
    const isCrowded = timed.some((one, n) =>
      timed.slice(n + 1).some(other => sharesGround(one, one.kickOff, other, other.kickOff)),
    );
    if (!isCrowded) return timed;
  }
  return null;
};
