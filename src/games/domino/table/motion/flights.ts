/*
 * Moves tiles over the table and shows a pass. A played tile already stands in its final place:
 * the way back to its start is measured and laid on it as a transform that shrinks to nothing. The
 * settings decide between an arched flight, a flat glide and no movement, but `flyIn` ends in
 * `land` every time, so the sound is not lost. Drawn tiles and knocks are passing elements on the
 * stage, and are left out when flying is off.
 */
import type { SeatIndex, Tile } from '../../types';
import { pace } from '../settings/choices';
import { gfx } from '../settings/graphics';
import type { Point, TableDesk } from '../tableState';
import { land } from './landing';
import { canAnimate, canFly, centreOf, flourish, pointIn, slotOf, stageOf } from './stage';

const FLIGHT_MS = 540;
const GLIDE_MS = 420;
/** The part of a flight after which the tile is down; it settles in the rest. */
const DOWN_AT = 0.8;
const GLIDE_LANDS_MS = 330;
const DRAW_MS = 620;

/** The shorter way round, in degrees from -180 to 180. */
export const shortTurn = (from: number, to: number): number => {
  // In JavaScript the remainder keeps the sign of its left side, so 360 is added and the remainder
  // taken again. From 90 to 180 gives -90, then 270, and then -90 as the shorter way.
  const turn = (((from - to) % 360) + 360) % 360;
  return turn > 180 ? turn - 360 : turn;
};

/** Where a played tile comes from, and how it is held there. */
const startOf = (desk: TableDesk, tile: Tile, seat: SeatIndex): { from: Point; turn: number } => {
  const { state, nodes } = desk;
  const mine = seat === state.mySeat;
  // The point kept in `myPlayFrom` counts just for the tile it was kept for; another tile starts
  // from its place in the hand.
  const sent = state.myPlayFrom?.tile === tile ? state.myPlayFrom.point : null;
  const held = mine ? (sent ?? state.handPlaces.get(tile)) : undefined;
  if (held) return { from: held, turn: 90 };
  const place = (mine ? nodes.hand : nodes.seats.get(seat)) ?? nodes.board!;
  const from = centreOf(place);
  const table = nodes.table!.getBoundingClientRect();
  // A plate more than a quarter of the table's width from the middle is at the side: on a table
  // 800 wide, beyond 200 to the left or right.
  const isAside = Math.abs(from.x - (table.x + table.width / 2)) > table.width / 4;
  return { from, turn: !mine && isAside ? 90 : 0 };
};

interface Flight {
  /** From the tile's place to where it starts, in the line's own units. */
  way: Point;
  /** How far it has to turn. */
  turn: number;
  lift: number;
  /** It also turns over in depth. */
  isDeep: boolean;
}

const flightFrames = ({ way, turn, lift, isDeep }: Flight): Keyframe[] => {
  // `rest` is the part of the way still to go, from 1 to 0. The shift stands before the turn, so
  // it follows the line's axes and not those of the turning tile.
  const at = (rest: number, height: number, scale: number, tilt = 0): string =>
    [
      `translate(${way.x * rest}px, ${way.y * rest - height}px)`,
      isDeep && `perspective(900px) rotateX(${tilt}deg) rotateY(${tilt * -0.7}deg)`,
      `rotate(${turn * rest}deg) scale(${scale})`,
    ]
      .filter(Boolean)
      .join(' ');
  return [
    { offset: 0, transform: at(1, 0, 1.25), easing: 'cubic-bezier(0.3, 0.4, 0.5, 1)' },
    { offset: 0.48, transform: at(0.4, lift, 1.6, 38), easing: 'cubic-bezier(0.5, 0, 0.8, 0.6)' },
    { offset: DOWN_AT, transform: at(0, 0, 0.92), easing: 'ease-out' },
    { offset: 0.9, transform: at(0, 0, 1.04), easing: 'ease-in-out' },
    { offset: 1, transform: at(0, 0, 1) },
  ];
};

/** Flies a tile that is new on the board to its place, from the player who played it. */
export const flyIn = (desk: TableDesk, link: HTMLElement, tile: Tile, seat: SeatIndex): void => {
  const touchDown = (): void => land(desk, link, tile, seat);
  if (!canAnimate()) {
    touchDown();
    return;
  }
  const { from, turn: held } = startOf(desk, tile, seat);
  const { centre, scale } = slotOf(desk, link);
  const away = { x: from.x - centre.x, y: from.y - centre.y };
  const picture = link.querySelector('svg');
  // Without a turn in the styles this reads `none`, which parses to NaN and becomes 0.
  const lies = picture ? Number.parseFloat(getComputedStyle(picture).rotate) || 0 : 0;
  // Distances are measured in window pixels, but the tile moves inside the scaled line, so they
  // are divided by its scale. A way of 300 lifts the tile by 26 + 42 = 68 pixels, which is 136
  // units at a scale of 0.5.
  const flight: Flight = {
    way: { x: away.x / scale, y: away.y / scale },
    turn: shortTurn(held, lies),
    lift: Math.min(90, 26 + 0.14 * Math.hypot(away.x, away.y)) / scale,
    isDeep: gfx.is('high'),
  };
  if (!canFly()) {
    const { x, y } = flight.way;
    link.animate(
      [
        { transform: `translate(${x}px, ${y}px) scale(1.25)`, opacity: 0.95 },
        { transform: 'none' },
      ],
      { duration: GLIDE_MS * pace.factor(), easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' },
    );
    desk.later(GLIDE_LANDS_MS * pace.factor(), touchDown);
    return;
  }
  const duration = Math.round(FLIGHT_MS * pace.factor());
  link.classList.add('flying');
  link.classList.toggle('deep', flight.isDeep);
  link.animate(flightFrames(flight), { duration });
  // At a pace factor of 1 it touches down after 432 of 540 ms, when the frames have brought it to
  // its place.
  desk.later(duration * DOWN_AT, touchDown);
  desk.later(duration, () => link.classList.remove('flying', 'deep'));
};

/** A tile goes from the boneyard to whoever drew it. */
export const drawFly = (desk: TableDesk, seat: SeatIndex): void => {
  const { state, nodes } = desk;
  const stage = stageOf(desk);
  const source = nodes.boneyard ?? nodes.board;
  const goal = seat === state.mySeat ? nodes.hand : nodes.seats.get(seat);
  if (!canFly() || !stage || !source || !goal) return;
  const from = pointIn(stage, centreOf(source));
  const to = pointIn(stage, centreOf(goal));
  const way = { x: to.x - from.x, y: to.y - from.y };
  const at = (done: number, height: number, turn: number, scale: number): string =>
    `translate(${way.x * done}px, ${way.y * done - height}px) rotate(${turn}deg) scale(${scale})`;
  flourish(
    stage,
    'dm-dealt drawn',
    from,
    [
      { offset: 0, transform: at(0, 0, 0, 1), easing: 'ease-out' },
      { offset: 0.42, transform: at(0.45, 46, -18, 1.35), easing: 'ease-in' },
      { offset: 0.92, transform: at(1, 0, 8, 0.6), opacity: 1 },
      { offset: 1, transform: at(1, 0, 8, 0.45), opacity: 0 },
    ],
    { duration: Math.round(DRAW_MS * pace.factor()) },
  );
  nodes.boneyard?.animate(
    [{ scale: 1 }, { offset: 0.2, scale: 0.9 }, { offset: 0.55, scale: 1.06 }, { scale: 1 }],
    { duration: 420 },
  );
};

/** Two knocks on the table: the player can't go. */
export const passKnock = (desk: TableDesk, seat: SeatIndex): void => {
  const stage = stageOf(desk);
  const plate = desk.nodes.seats.get(seat);
  if (!canFly() || !stage || !plate) return;
  const centre = pointIn(stage, centreOf(plate.querySelector('.dm-ring') ?? plate));
  // The second ring starts 170 ms after the first; the plate's two bumps peak at about 53 and 220
  // ms.
  for (const delay of [0, 170]) {
    const spreading = [
      { transform: 'scale(0.3)', opacity: 0.9 },
      { transform: 'scale(1.7)', opacity: 0 },
    ];
    flourish(stage, 'dm-knock', centre, spreading, { duration: 560, delay, easing: 'ease-out' });
  }
  plate.animate(
    [
      { scale: 1 },
      { offset: 0.12, scale: 1.09 },
      { offset: 0.3, scale: 1 },
      { offset: 0.5, scale: 1.09 },
      { offset: 0.7, scale: 1 },
      { scale: 1 },
    ],
    { duration: 440 },
  );
};
