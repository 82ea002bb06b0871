/*
 * Plays the sounds of a tile that touches the table, then shakes the board and throws rings and
 * sparks from the spot. A double gets a heavier form of this. The rings and sparks are passing
 * elements in the board's own coordinates, and take themselves away when their movement ends.
 */
import { isPartner } from '../../seatPlaces';
import { isDouble } from '../../tiles';
import type { SeatIndex, Tile } from '../../types';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { canAnimate, canFly, flourish, playClass, pointIn, slotOf } from './stage';

const RING_MS = 640;
const LARGEST_RING = 120;
/** Half of a tile as the board draws it. */
const UNIT = 52;

const ring = (board: Element, centre: Point, size: number, delay: number, look: string): void => {
  flourish(
    board,
    `dm-ripple ${look}`,
    centre,
    [
      { transform: 'scale(0.35)', opacity: 0.9 },
      { transform: 'scale(1)', opacity: 0 },
    ],
    { duration: RING_MS, delay, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' },
    { '--size': `${Math.round(size)}px` },
  );
};

const sparks = (board: Element, centre: Point, unit: number, isHeavy: boolean): void => {
  const count = isHeavy ? 14 : 8;
  const base = Math.min(unit, UNIT);
  for (let index = 0; index < count; index++) {
    // The angles are spread evenly and then shifted by up to 0.3 radians, so that the circle looks
    // uneven. Eight sparks stand about 0.79 apart before the shift.
    const angle = (index / count) * 2 * Math.PI + (Math.random() * 2 - 1) * 0.3;
    const reach = base * (0.7 + Math.random() * (isHeavy ? 1.4 : 0.9));
    const [x, y] = [Math.cos(angle) * reach, Math.sin(angle) * reach - base * 0.25];
    flourish(
      board,
      isHeavy ? 'dm-spark g' : 'dm-spark',
      centre,
      [
        { transform: 'none', opacity: 1 },
        { transform: `translate(${x}px, ${y}px) scale(0.15)`, opacity: 0 },
      ],
      { duration: 380 + Math.random() * 260, easing: 'cubic-bezier(0.1, 0.7, 0.3, 1)' },
    );
  }
};

/** A tile touches the table: it is heard, felt and seen in the same moment. */
export const land = (desk: TableDesk, link: HTMLElement, tile: Tile, seat: SeatIndex): void => {
  const { state, nodes } = desk;
  const isHeavy = isDouble(tile);
  // The sounds come before the return below, so they are heard even when nothing may move.
  DominoAudio.play(isHeavy ? 'double' : 'clack');
  const { room, mySeat } = state;
  if (room && mySeat >= 0 && isPartner(room, seat, mySeat)) DominoAudio.play('mate');
  const { board } = nodes;
  if (!board || !canAnimate()) return;
  // Measured before anything changes, so that nothing is laid out twice.
  const { centre: slot, longest } = slotOf(desk, link);
  const centre = pointIn(board, slot);
  playClass(desk, board, isHeavy ? 'thud' : 'shake', isHeavy ? 400 : 200);
  // A tile 50 pixels long gives a ring of 90, and a double's second ring 112.5, which `ring`
  // rounds; a tile of 104 would give 187 and is held at 120.
  const size = Math.min(longest * 1.8, LARGEST_RING);
  ring(board, centre, size, 0, '');
  if (isHeavy) ring(board, centre, Math.min(size * 1.25, LARGEST_RING), 110, 'dbl');
  if (canFly()) sparks(board, centre, longest / 2, isHeavy);
};
