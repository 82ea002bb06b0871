import { DAY_MS, MINUTE_MS } from '../../../src/domain/base/time';

const formats = new Map<string, Intl.DateTimeFormat>();

/** What the clocks in a time zone show, as if it were UTC. */
export const wallTime = (ms: number, zone: string): number => {
  const format =
    formats.get(zone) ??
    // The Swedish way of writing a time is the one that `Date.parse` reads.
    new Intl.DateTimeFormat('sv-SE', { timeZone: zone, dateStyle: 'short', timeStyle: 'medium' });
  formats.set(zone, format);
  return Date.parse(`${format.format(ms).replace(' ', 'T')}Z`);
};

/** How far the clocks in a zone are ahead of UTC on a day. Finding out is slow, and a season has many matches. */
const offsets = new Map<string, number>();

/** The moment at which the clocks there show this time, such as "20:45", on a day given as its midnight in UTC. */
export const localTime = (day: number, clock: string, zone: string): number => {
  const [hours = 0, minutes = 0] = clock.split(':').map(Number);
  const key = `${zone} ${day}`;
  // Clocks are changed at night, when nobody plays: the difference at noon is the right one.
  const noon = day + DAY_MS / 2;
  const offset = offsets.get(key) ?? wallTime(noon, zone) - noon;
  offsets.set(key, offset);
  return day + (hours * 60 + minutes) * MINUTE_MS - offset;
};

/** Midnight in UTC of the day that the calendar shows there. */
export const localDay = (ms: number, zone: string): number =>
  Math.floor(wallTime(ms, zone) / DAY_MS) * DAY_MS;

/** The place of a day, given as its midnight in UTC, in a football week, which begins on a Tuesday. */
export const dayOfWeek = (day: number): number => (new Date(day).getUTCDay() + 5) % 7;
