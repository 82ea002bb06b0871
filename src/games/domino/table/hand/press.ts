import { clamp } from '../../../../domain/base/clamp';
import { endsFor } from '../../bestEnd';
import { endAt, type LitEnd } from '../../dropZone';
import { moveBeside } from '../../handOrder';
import type { Tile } from '../../types';
import { centreOf, pointIn } from '../motion/stage';
import { ctrl } from '../settings/records';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { sendPlay, tapTile } from './plays';

/** A finger or a mouse on the player's tiles: taps, plays by dragging, and moves inside the hand. */

/** How many pixels a pointer may tremble before it counts as dragging. */
const TREMBLE = 10;
const HOLD_MS = 380;
/** A tile that was carried up this far is meant for the board. */
const CARRIED_UP = 40;
/** How far a carried tile leans towards the end that it would go to. */
const LEAN = 12;
const MAGNIFIED = 1.9;
const MAGNIFIER_GAP = 12;
const TABLE_EDGE = 4;

interface Press {
  tile: Tile;
  element: HTMLElement;
  start: Point;
  /** How far above the pointer the tile is carried, so that a finger doesn't hide it. */
  lift: number;
  stopHold(): void;
}

interface Carried {
  copy: HTMLElement;
  isPlay: boolean;
  /** Its centre. */
  at: Point;
}

const copyOf = (table: HTMLElement, element: HTMLElement, look: string): HTMLElement => {
  const copy = element.cloneNode(true) as HTMLElement;
  copy.className = `dm-tile ${look}`;
  copy.removeAttribute('role');
  copy.removeAttribute('tabindex');
  copy.setAttribute('aria-hidden', 'true');
  table.append(copy);
  return copy;
};

const pointOf = ({ clientX, clientY }: PointerEvent): Point => ({ x: clientX, y: clientY });

/** The handlers of the hand's element. */
export const createPress = (desk: TableDesk) => {
  const { state, nodes } = desk;
  let press: Press | null = null;
  let carried: Carried | null = null;
  let magnifier: HTMLElement | null = null;

  const hideMagnifier = (): void => {
    magnifier?.remove();
    magnifier = null;
  };

  const showMagnifier = (element: HTMLElement): void => {
    const table = nodes.table!;
    const { width, height } = element.getBoundingClientRect();
    const centre = pointIn(table, centreOf(element));
    const half = (width * MAGNIFIED) / 2;
    const top = centre.y - height / 2 - MAGNIFIER_GAP - height * MAGNIFIED;
    magnifier = copyOf(table, element, 'dm-mag');
    Object.assign(magnifier.style, {
      width: `${width * MAGNIFIED}px`,
      height: `${height * MAGNIFIED}px`,
      left: `${clamp(centre.x, half + TABLE_EDGE, table.clientWidth - half - TABLE_EDGE) - half}px`,
      top: `${Math.max(TABLE_EDGE, top)}px`,
    });
  };

  /** The lit ends as they lie in the window. */
  const litEnds = (tile: Tile): LitEnd[] =>
    endsFor(state.myMoves, tile).flatMap(end => {
      const zone = nodes.board?.querySelector(`.dm-zone[data-end="${end}"]`);
      return zone ? [{ end, ...centreOf(zone) }] : [];
    });

  const place = ({ copy, at }: Carried, pull: Point = { x: 0, y: 0 }): void => {
    const { x, y } = pointIn(nodes.table!, at);
    copy.style.translate = `calc(${x + pull.x}px - 50%) calc(${y + pull.y}px - 50%)`;
  };

  const lift = ({ tile, element, start, lift: above }: Press, isPlay: boolean): Carried => {
    hideMagnifier();
    const copy = copyOf(nodes.table!, element, 'dm-drag');
    carried = { copy, isPlay, at: { x: start.x, y: start.y - above } };
    Object.assign(state, { draggedTile: tile, dropEnd: null });
    if (isPlay) Object.assign(state, { selectedTile: tile, hintMove: null });
    else DominoAudio.play('click');
    desk.draw();
    place(carried);
    return carried;
  };

  /** Both ends light up; the one that the tile would go to opens, and pulls at it. */
  const carryToBoard = (current: Carried, { tile, start }: Press, pointer: Point): void => {
    const lit = litEnds(tile);
    const board = nodes.board!.getBoundingClientRect();
    const end = endAt(current.at, lit, board, start.y - pointer.y >= CARRIED_UP);
    const goal = lit.find(zone => zone.end === end);
    if (end !== state.dropEnd) {
      state.dropEnd = end;
      desk.draw();
    }
    const way = goal ? { x: goal.x - current.at.x, y: goal.y - current.at.y } : { x: 0, y: 0 };
    const share = Math.min(1, LEAN / (Math.hypot(way.x, way.y) || 1));
    place(current, { x: way.x * share, y: way.y * share });
  };

  const carryInHand = (current: Carried, { tile }: Press, { x, y }: Point): void => {
    place(current);
    const others = state.handOrder.flatMap(other => {
      const held = nodes.handTiles.get(other);
      return held && other !== tile ? [{ other, ...centreOf(held) }] : [];
    });
    const distance = (at: Point) => Math.hypot(at.x - x, (at.y - y) * 0.6);
    const [nearest] = others.toSorted((a, b) => distance(a) - distance(b));
    if (!nearest) return;
    const side = x < nearest.x ? 'before' : 'after';
    const order = moveBeside(state.handOrder, tile, nearest.other, side);
    if (order.join() === state.handOrder.join()) return;
    state.handOrder = order;
    desk.draw();
  };

  const isMovable = (): boolean => ctrl.order === 'manual' && state.hand.length > 1;

  const letGo = (isCancelled: boolean): void => {
    const [ended, tile] = [carried, press?.tile];
    press?.stopHold();
    press = null;
    carried = null;
    hideMagnifier();
    if (tile === undefined) return;
    if (!ended) {
      if (!isCancelled) tapTile(desk, tile);
      return;
    }
    const end = isCancelled ? null : state.dropEnd;
    ended.copy.remove();
    Object.assign(state, { draggedTile: null, dropEnd: null, selectedTile: null });
    if (ended.isPlay && end) void sendPlay(desk, { tile, end }, ended.at);
    desk.draw();
  };
  desk.onEnd(() => letGo(true));

  return {
    onPointerDown(event: PointerEvent): void {
      const hand = event.currentTarget as HTMLElement;
      const element = (event.target as Element).closest<HTMLElement>('.dm-tile');
      if (event.button !== 0 || !event.isPrimary || !element) return;
      // The end of a press can get lost, for example when a new hand is dealt under the finger.
      letGo(true);
      try {
        hand.setPointerCapture(event.pointerId);
      } catch {
        // Without it, the drag ends where the hand does.
      }
      const isTouch = event.pointerType === 'touch';
      const held: Press = {
        tile: Number(element.dataset.id),
        element,
        start: pointOf(event),
        lift: isTouch ? Math.round(element.offsetHeight * 0.6 + 16) : 0,
        stopHold: () => {},
      };
      if (isMovable()) held.stopHold = desk.later(HOLD_MS, () => void lift(held, false));
      press = held;
      if (isTouch && ctrl.magnify) showMagnifier(element);
    },
    onPointerMove(event: PointerEvent): void {
      if (!press) return;
      const pointer = pointOf(event);
      const { tile, start } = press;
      if (!carried) {
        if (Math.hypot(pointer.x - start.x, pointer.y - start.y) <= TREMBLE) return;
        press.stopHold();
        hideMagnifier();
        const isPlay = desk.myTurnNow() && endsFor(state.myMoves, tile).length > 0;
        if (!isPlay && !isMovable()) return;
        lift(press, isPlay);
      }
      carried!.at = { x: pointer.x, y: pointer.y - press.lift };
      if (carried!.isPlay) carryToBoard(carried!, press, pointer);
      else carryInHand(carried!, press, pointer);
    },
    /** A touched tile takes no focus, as it would lose it once played; but a touch does take it from a text field. */
    onMouseDown(event: MouseEvent): void {
      if (!(document.activeElement instanceof HTMLInputElement)) event.preventDefault();
    },
    onPointerUp: (): void => letGo(false),
    onPointerCancel: (): void => letGo(true),
    /** Screen readers click without a pointer. */
    onClick(event: MouseEvent): void {
      const element = (event.target as Element).closest<HTMLElement>('.dm-tile');
      if (event.detail === 0 && element) tapTile(desk, Number(element.dataset.id));
    },
  };
};
