/*
 * Shows a hand that brings the winning tile down on its place and pushes the other tiles off the
 * table. `startSlam` measures the page first, then builds a layer with the hand, and from there
 * timers lead to `strike` at the hit and to `end` at the close. The hand, the tiles and the timers
 * go through one show, so that `end` can undo them together at whatever moment it is called.
 * `state.stopSlam` holds the `end` of the show that is running, and a tap on the layer gets there
 * early by way of `strike`.
 */
import { render } from 'preact';
import { TILES } from '../../tiles';
import type { SeatIndex, Tile } from '../../types';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { clearNotes, showBubble } from '../talk/bubbles';
import { TilePicture } from '../tiles/TilePicture';
import { DominoHandImg } from './handPictures';
import { createShow } from './show';
import { centreOf, flourish, makeElement, playClass, pointIn, slotOf, stageOf } from './stage';

/** The tile that wins the round is slammed down by a hand, and the others jump off the table. */

const HIT_MS = 650;
/**
 * The hit comes at 650 / 1,500 = 0.433 of the way. It has to stay between the neighbouring offsets
 * 0.345 and 0.53, since `animate` refuses frames whose offsets go backwards.
 */
const FLIGHT_MS = 1_500;
/** Shortly before the result may be shown. */
const END_MS = 2_650;
const FARTHEST_START = 620;
/** What the hit sets off starts over several frames: it would be too much for one. */
const FRAME_MS = 17;

const { tile: held, w, h } = DominoHandImg;
/** The middle of the held tile: the picture turns and grows about it. */
const GRIP: Point = { x: held.x + held.w / 2, y: held.y + held.h / 2 };

const some = (least: number, most: number): number => least + Math.random() * (most - least);

function Fist({ tile }: { tile: Tile }) {
  const [a, b] = TILES[tile]!;
  return (
    <>
      <i class="shade" />
      <div class="dm-fist" style={{ width: `${w}px`, height: `${h}px` }}>
        <span
          class="held"
          style={{
            left: `${held.x}px`,
            top: `${held.y}px`,
            width: `${held.w}px`,
            height: `${held.h}px`,
          }}
        >
          <TilePicture a={a} b={b} upright />
        </span>
        <img class="carry" src={DominoHandImg.carry} alt="" />
        <img class="press" src={DominoHandImg.press} alt="" />
      </div>
    </>
  );
}

/** How far out the hand is, how big, and how well it can be seen. */
const HAND_WAY = (start: number) =>
  [
    { offset: 0, out: start, size: 0.8, opacity: 0, easing: 'ease-out' },
    { offset: 0.26, out: 150, size: 1.28, opacity: 1, easing: 'ease-in-out' },
    { offset: 0.345, out: 176, size: 1.42, opacity: 1, easing: 'cubic-bezier(0.6, 0, 0.9, 0.5)' },
    { offset: HIT_MS / FLIGHT_MS, out: 0, size: 0.98, opacity: 1, easing: 'ease-out' },
    { offset: 0.53, out: 0, size: 0.965, opacity: 1, easing: 'ease-in-out' },
    { offset: 0.67, out: 70, size: 1.1, opacity: 1, easing: 'ease-in' },
    { offset: 1, out: 380, size: 1.2, opacity: 0, easing: 'linear' },
  ] as const;

/**
 * The waves grow in step with the longer side of the stage: a reach of 900 ends at 15 times their
 * own size. The second wave is fainter, and ends at 1,020 ms against 720.
 */
const shock = (layer: Element, hit: Point, reach: number): void => {
  flourish(layer, 'dm-flash', hit, [{ opacity: 0.85 }, { opacity: 0 }], { duration: 240 });
  for (const [delay, duration, opacity] of [
    [0, 720, 0.9],
    [80, 940, 0.55],
  ] as const) {
    const frames = [
      { transform: 'scale(0.2)', opacity },
      { transform: `scale(${reach / 60})`, opacity: 0 },
    ];
    flourish(layer, 'dm-shock', hit, frames, { duration, delay, easing: 'ease-out' });
  }
};

const burst = (layer: Element, hit: Point): void => {
  for (let index = 0; index < 14; index++) {
    const angle = some(0, 2 * Math.PI);
    const out = some(50, 170);
    const frames = [
      { transform: 'none', opacity: 0.5 },
      {
        transform: `translate(${Math.cos(angle) * out}px, ${Math.sin(angle) * out}px) scale(${some(1.4, 2.4)})`,
        opacity: 0,
      },
    ];
    const options = { duration: some(650, 1000), easing: 'ease-out' };
    flourish(layer, 'dm-dust', hit, frames, options, { '--size': `${some(34, 80)}px` });
  }
  for (let index = 0; index < 22; index++) {
    const angle = some(0, 2 * Math.PI);
    const out = some(90, 320);
    const [x, y] = [Math.cos(angle) * out, Math.sin(angle) * out];
    const frames = [
      { transform: 'none', opacity: 1 },
      { transform: `translate(${x}px, ${y + 40}px) scale(0.2)`, opacity: 0 },
    ];
    const options = { duration: some(420, 800), easing: 'cubic-bezier(0.1, 0.7, 0.4, 1)' };
    flourish(layer, 'dm-spark g', hit, frames, options);
  }
};

/** One tile's way off the table, pushed from the hit. `away` is counted in the line's own units. */
const scatterFrames = (away: Point, reach: number): Keyframe[] => {
  // A tile right on the hit has no direction; dividing by 1 then leaves it where it is, and it
  // just turns, shrinks and fades.
  const distance = Math.hypot(away.x, away.y) || 1;
  const [x, y] = [away.x / distance, away.y / distance];
  const total = reach + distance * 0.8;
  // The drift goes at right angles to the way out, up to a quarter of its length to either side.
  // Pushed by (30, 40) with a reach of 500, a tile goes 540 along (0.6, 0.8) and up to 135
  // sideways.
  const drift = some(-0.25, 0.25) * total;
  const tumble = Math.random() < 0.65 ? some(180, 580) : 0;
  return [
    { offset: 0, transform: 'none', opacity: 1 },
    { offset: 0.09, transform: `translate(${x * 8}px, ${y * 8}px) scale(1.16)`, opacity: 1 },
    { offset: 0.7, opacity: 1 },
    {
      offset: 1,
      transform:
        `translate(${x * total - y * drift}px, ${y * total + x * drift}px) perspective(900px) ` +
        `rotate(${some(-550, 550)}deg) rotateX(${tumble}deg) scale(0.55)`,
      opacity: 0,
    },
  ];
};

/**
 * Does nothing without a table, a board and a stage. `link` is the winning tile's element on the
 * board; it is hidden until the hit and shown again by `strike` or `end`.
 */
export const startSlam = (
  desk: TableDesk,
  link: HTMLElement,
  { seat, tile }: { seat: SeatIndex; tile: Tile },
): void => {
  const { state, nodes } = desk;
  const { table, board, layer: line } = nodes;
  const stage = stageOf(desk);
  if (!table || !board || !stage) return;

  const { centre, scale } = slotOf(desk, link);
  const hit = pointIn(stage, centre);
  const place = (seat === state.mySeat ? nodes.hand : nodes.seats.get(seat)) ?? board;
  const home = pointIn(stage, centreOf(place));
  const distance = Math.hypot(home.x - hit.x, home.y - hit.y);
  // A direction of length 1 from the hit to the winner. If both are in the same spot it points
  // straight down, which avoids dividing by zero.
  const towards = distance
    ? { x: (home.x - hit.x) / distance, y: (home.y - hit.y) / distance }
    : { x: 0, y: 1 };
  const { clientWidth: width, clientHeight: height } = stage;
  const longest = Math.max(width, height);
  // A stage 420 wide gives 0.75; below about 347 it stays at 0.62, and from 840 on at 1.5.
  const size = Math.min(1.5, Math.max(0.62, width / 560));
  // The arm points back at the winner.
  const turn = (Math.atan2(towards.y, towards.x) * 180) / Math.PI - 90;

  const others = [...nodes.boardTiles.values()]
    .filter(other => other !== link)
    .map(element => {
      const point = pointIn(stage, centreOf(element));
      return { element, x: point.x - hit.x, y: point.y - hit.y };
    });
  // At least 1, because the delays in `scatter` are divided by it.
  const farthest = Math.max(1, ...others.map(({ x, y }) => Math.hypot(x, y)));

  const show = createShow(desk);
  const layer = makeElement('dm-finale', {
    '--fx': `${(hit.x / width) * 100}%`,
    '--fy': `${(hit.y / height) * 100}%`,
  });
  stage.append(layer);
  render(<Fist tile={tile} />, layer);
  const fist = layer.querySelector<HTMLElement>('.dm-fist')!;
  const shade = layer.querySelector<HTMLElement>('.shade')!;
  // Puts the grip right on the hit, so that the held tile covers its place when `out` is 0.
  Object.assign(fist.style, {
    left: `${hit.x - GRIP.x}px`,
    top: `${hit.y - GRIP.y}px`,
    transformOrigin: `${GRIP.x}px ${GRIP.y}px`,
  });
  Object.assign(shade.style, { left: `${hit.x}px`, top: `${hit.y}px` });
  table.classList.add('fin');
  clearNotes(desk);
  link.style.visibility = 'hidden';

  const way = HAND_WAY(Math.min(distance, FARTHEST_START));
  const at = (out: number, scale: number, drop = 0): string =>
    `translate(${towards.x * out}px, ${towards.y * out + drop}px) rotate(${turn}deg) scale(${scale})`;
  show.move(
    fist,
    way.map(({ out, size: part, ...rest }) => ({ ...rest, transform: at(out, part * size) })),
    { duration: FLIGHT_MS },
  );
  // Far and soft while the hand is up, tight and dark as it hits.
  show.move(
    shade,
    way.map(({ out, size: part, opacity, ...rest }) => ({
      ...rest,
      opacity: opacity * (out ? 0.3 : 0.6),
      transform: at(out, part * size * (out ? 1.25 : 1), out ? 40 : 2),
    })),
    { duration: FLIGHT_MS },
  );
  DominoAudio.play('whoosh');

  // Nearer tiles start sooner: one half as far as the farthest waits 65 ms. The ways are divided
  // by the scale because these tiles move inside the scaled line.
  const scatter = (): void => {
    for (const [index, { element, x, y }] of others.entries()) {
      show.move(element, scatterFrames({ x: x / scale, y: y / scale }, (longest * 0.62) / scale), {
        duration: 1_050 + (index % 5) * 70,
        delay: (Math.hypot(x, y) / farthest) * 130,
        easing: 'cubic-bezier(0.15, 0.6, 0.4, 1)',
      });
    }
  };

  let hasHit = false;
  const strike = (): void => {
    // Both the timer and a tap come here, and the hit must be heard and seen just once.
    if (hasHit) return;
    hasHit = true;
    // This measures the page, so it comes before everything that changes it.
    showBubble(desk, seat, { text: '🔥', isBig: true });
    link.style.visibility = '';
    fist.classList.add('hit');
    DominoAudio.play('slam');
    DominoAudio.play('scatter', 0.06);
    show.move(
      link,
      [
        { scale: 1.75, opacity: 0.5 },
        { scale: 1, opacity: 1 },
      ],
      { duration: 200 },
    );
    shock(layer, hit, longest);
    show.at(0, scatter);
    show.at(FRAME_MS, () => burst(layer, hit));
    playClass(desk, board, 'bigshake', 450);
    show.move(board, [{ scale: 1 }, { scale: 1.035 }, { scale: 1 }], { duration: 380 });
  };

  const end = (): void => {
    // A second call, or one after another show has taken over, changes nothing.
    if (state.stopSlam !== end) return;
    state.stopSlam = null;
    show.end();
    link.style.visibility = '';
    table.classList.remove('fin');
    render(null, layer);
    layer.remove();
    // The line fades back in, rather than jump into place.
    line?.animate([{ opacity: 0 }, { opacity: 1 }], { duration: 400 });
  };
  state.stopSlam = end;
  show.at(HIT_MS, strike);
  show.at(END_MS, end);
  // A tap before the hit still strikes, so its sounds are started, but `end` cancels the movements
  // and timers that `strike` has just added to the show. The hold is cleared before the redraw, so
  // the redraw already finds it at 0. The timer's own call of `end` does neither.
  layer.addEventListener('click', () => {
    strike();
    end();
    state.overlayHoldUntil = 0;
    desk.draw();
  });
};
