import { expect, test } from 'vitest';
import { placeOf, seatColor } from './seatPlaces';
import type { PublicRoom } from './types';

const tableOf = (seats: number, mode: 'teams' | 'solo', direction: 'cw' | 'ccw' = 'cw') =>
  ({ cfg: { mode, direction }, seats: Array(seats).fill({}) }) as PublicRoom;

test.each([
  { seats: 2, mode: 'solo', me: 1, places: 'top bottom', colors: '1 0' },
  { seats: 3, mode: 'solo', me: 1, places: 'right bottom left', colors: '2 0 1' },
  { seats: 3, mode: 'solo', me: 1, ccw: true, places: 'left bottom right', colors: '2 0 1' },
  { seats: 4, mode: 'teams', me: 2, places: 'top right bottom left', colors: '0 1 0 1' },
  { seats: 4, mode: 'teams', me: 2, ccw: true, places: 'top left bottom right', colors: '0 1 0 1' },
  // somebody who only watches sits with the first player
  { seats: 4, mode: 'solo', me: -1, places: 'bottom left top right', colors: '0 1 2 3' },
] as const)('$seats seats, $mode, seen from seat $me: $places', row => {
  const room = tableOf(row.seats, row.mode, 'ccw' in row ? 'ccw' : 'cw');
  const seats = room.seats.map((_, seat) => seat);
  expect(seats.map(seat => placeOf(room, seat, row.me)).join(' ')).toBe(row.places);
  expect(seats.map(seat => seatColor(room, seat, row.me))).toEqual(
    row.colors.split(' ').map(color => `var(--c${color})`),
  );
});
