import { isTeams } from './rulesConfig';
import type { PublicRoom, SeatIndex } from './types';

/** Where the others sit, and whose colours they wear, as one player sees it. */

export type SeatPlace = 'bottom' | 'left' | 'top' | 'right';

type Table = Pick<PublicRoom, 'cfg' | 'seats'>;

/** Places by number of seats, clockwise from the player's own. */
const PLACES: Record<number, readonly SeatPlace[]> = {
  1: ['bottom'],
  2: ['bottom', 'top'],
  3: ['bottom', 'left', 'right'],
  4: ['bottom', 'left', 'top', 'right'],
};
const OPPOSITE: Partial<Record<SeatPlace, SeatPlace>> = { left: 'right', right: 'left' };

/** Steps from the player's own seat. Somebody who only watches (-1) sees the table from the first one. */
export const seatOffset = (seats: number, seat: SeatIndex, mySeat: SeatIndex): number =>
  (seat - Math.max(0, mySeat) + seats) % seats;

export const placeOf = ({ cfg, seats }: Table, seat: SeatIndex, mySeat: SeatIndex): SeatPlace => {
  const place = PLACES[seats.length]?.[seatOffset(seats.length, seat, mySeat)] ?? 'top';
  return (cfg.direction === 'ccw' && OPPOSITE[place]) || place;
};

/** Whether two play against two: then a side is a team; otherwise every seat is a side of its own. */
export const isTeamTable = ({ cfg, seats }: Table): boolean =>
  isTeams({ mode: cfg.mode, seats: seats.length });

export const isPartner = (room: Table, seat: SeatIndex, mySeat: SeatIndex): boolean =>
  isTeamTable(room) && seatOffset(4, seat, mySeat) === 2;

const sideOf = (room: Table, seat: SeatIndex): number => (isTeamTable(room) ? seat % 2 : seat);

/** The side of the player, or of the first seat for somebody who only watches. */
export const mySideOf = (room: Table, mySeat: SeatIndex): number =>
  sideOf(room, Math.max(0, mySeat));

/** A reference to one of the four seat colours; the first is always the player's own. */
export const seatColor = (room: Table, seat: SeatIndex, mySeat: SeatIndex): string => {
  const offset = seatOffset(room.seats.length, seat, mySeat);
  return `var(--c${isTeamTable(room) ? offset % 2 : offset})`;
};
