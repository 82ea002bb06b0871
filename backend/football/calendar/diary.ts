import { DAY_MS, HOUR_MS } from '../../../src/domain/base/time';
import { clubById, clubOfCode } from '../clubs';
import { INTERNATIONAL } from '../squads';
import { isAtHome } from './christmas';

/** Two sides, by club id. */
export interface Meeting {
  home: number;
  away: number;
  /** The club whose ground it is, when not the home side's. */
  ground?: number;
}

/** From one kick-off of a side to its next. */
export const REST_MS = 3 * DAY_MS;
/** A ground has one match a day. */
const GROUND_MS = 12 * HOUR_MS;

/** Keeps track of who plays when, so that nobody is in two places at once. */
export interface Diary {
  isFree(meeting: Meeting, at: number): boolean;
  note(meeting: Meeting, at: number): void;
}

/** One player belongs to a club and to a country: the two never play in the same days. */
const SHARING = [INTERNATIONAL.club, INTERNATIONAL.country].map(tla => clubOfCode(tla).id);

const sidesOf = ({ home, away }: Meeting): (string | number)[] => [
  home,
  away,
  ...(SHARING.includes(home) || SHARING.includes(away) ? ['shared player'] : []),
];

const groundOf = ({ home, ground = home }: Meeting): string | undefined => clubById(ground)?.venue;

export const sharesGround = (one: Meeting, at: number, other: Meeting, then: number): boolean =>
  Math.abs(at - then) < GROUND_MS &&
  groundOf(one) !== undefined &&
  groundOf(one) === groundOf(other);

/** `rest` is the least time from one kick-off to the next, for every side and, if it is short, every ground. */
export const createDiary = (rest = REST_MS): Diary => {
  const times = new Map<string | number, number[]>();
  const isFar = (key: string | number, at: number, distance: number): boolean =>
    !times.get(key)?.some(time => Math.abs(time - at) < distance);
  return {
    isFree: (meeting, at) =>
      sidesOf(meeting).every(side => isFar(side, at, rest)) &&
      isFar(groundOf(meeting) ?? '', at, Math.min(rest, GROUND_MS)) &&
      ![meeting.home, meeting.away].some(side => isAtHome(side, at)),
    note: (meeting, at) => {
      const ground = groundOf(meeting);
      for (const key of [...sidesOf(meeting), ...(ground ? [ground] : [])]) {
        times.set(key, [...(times.get(key) ?? []), at]);
      }
    },
  };
};
