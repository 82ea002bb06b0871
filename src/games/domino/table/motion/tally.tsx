/*
 * Flies the tiles to be counted onto a pile, then moves them to their slots one at a time while a
 * sum grows, and ends with the points of the round. `startTally` measures and sets the whole
 * timetable at once: the plan gives places and times, and tiles, elements, homes and slots are
 * matched by index. The timers and the tiles' movements belong to one show, which `stop` ends.
 * `state.tally` keeps the key, the means to stop and whether it is done.
 */
import { render } from 'preact';
import { roundScore } from '../../round';
import { type CountedTile, tilesToCount } from '../../roundCount';
import { seatColor } from '../../seatPlaces';
import { pipsOf, TILES } from '../../tiles';
import type { PublicRoom, RoundResult } from '../../types';
import { scoresLine } from '../board/people';
import { pace } from '../settings/choices';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { clearNotes, makeRoomForBubbles } from '../talk/bubbles';
import { t } from '../texts/i18n';
import { BackPicture, TilePicture } from '../tiles/TilePicture';
import { countUp } from './countUp';
import { createShow } from './show';
import { centreOf, flourish, pointIn } from './stage';
import { COUNTED_SCALE, layOutTally, PILE_REACH, type TallyLayout, timeTally } from './tallyPlan';

const SHOWN_MS = 2_300;
const BUMP = [{ scale: 1 }, { scale: 1.1 }, { scale: 1 }];

/**
 * `mySeat` decides which tiles start face up, and `viewSeat` goes into the choice of colours. The
 * area and `wide` are in pixels of the board.
 */
interface SceneProps {
  tiles: CountedTile[];
  wide: number;
  area: TallyLayout['area'];
  room: PublicRoom;
  mySeat: number;
  viewSeat: number;
}

/**
 * Drawn once and then changed by hand: the sum and the label are written straight into the
 * elements. The tiles must keep the order of `tiles`, as `startTally` finds them by index.
 */
function Scene({ tiles, wide, area, room, mySeat, viewSeat }: SceneProps) {
  return (
    <>
      <div class="sum">
        <p class="label">{t('counting')}</p>
        <b class="total">0</b>
      </div>
      {/* Nobody's words cover what is counted. */}
      <i
        class="area"
        style={{
          left: `${area.left}px`,
          top: `${area.top}px`,
          width: `${area.width}px`,
          height: `${area.height}px`,
        }}
      />
      {tiles.map(({ tile, seat }) => (
        <span
          key={tile}
          class="dm-tile"
          style={{ '--tw': `${wide}px`, '--col': seatColor(room, seat, viewSeat) }}
        >
          <TilePicture a={TILES[tile]![0]} b={TILES[tile]![1]} upright />
          {seat !== mySeat && (
            <span class="back">
              <BackPicture upright />
            </span>
          )}
        </span>
      ))}
      <button type="button" class="skip">
        {t('tap_skip')}
      </button>
    </>
  );
}

/** A tile's centre, its turn and its size. `flat` is 0 when it is seen from its edge. */
const at = ({ x, y }: Point, turn: number, scale: number, flat = 1): string =>
  `translate(${x}px, ${y}px) rotate(${turn}deg) scale(${scale * flat}, ${scale})`;

const spread = (most: number): number => (Math.random() * 2 - 1) * most;

/** The others' tiles fly together and are counted, one by one. */
export const startTally = (desk: TableDesk, result: RoundResult, key: string): void => {
  const { state, nodes } = desk;
  const { board, table } = nodes;
  const { room, mySeat, viewSeat } = state;
  if (!board || !table || !room) return;
  const size = { width: board.clientWidth, height: board.clientHeight };
  const tiles = tilesToCount(result);
  const { wide, area, pile, slots } = layOutTally(size, tiles.length);
  const { flight, takeOffs, steps, counted } = timeTally(tiles.length, pace.factor());

  const show = createShow(desk);
  const layer = document.createElement('div');
  layer.className = 'dm-count';
  board.append(layer);
  render(<Scene {...{ tiles, wide, area, room, mySeat, viewSeat }} />, layer);
  const label = layer.querySelector('.label')!;
  const number = layer.querySelector('.total')!;
  const elements = [...layer.querySelectorAll<HTMLElement>('.dm-tile')];
  /** Where a tile is before it flies. Measured before anything is hidden. */
  const homes = tiles.map(({ tile, seat }) => {
    // One's own tiles leave from their places in the hand, the others from the fan on the seat's
    // plate, or failing that from the plate or the board.
    const held = seat === mySeat ? nodes.handTiles.get(tile) : undefined;
    const plate = nodes.seats.get(seat);
    const place = held ?? plate?.querySelector('.dm-fan') ?? plate ?? board;
    // The size on screen as a part of the size on the pile: a tile 60 wide in the hand starts at
    // 1.5 if `wide` is 40. A width of 0 would make it vanish, so the next line turns it into 1.
    const scale = held ? held.offsetWidth / wide : 0.6;
    return { point: pointIn(board, centreOf(place)), scale: scale || 1 };
  });
  table.classList.add('dm-ending');
  clearNotes(desk);
  makeRoomForBubbles(desk);

  const stop = (): void => {
    // The tap, the last timer and whoever reads `state.tally` can end up here; after the first
    // time there is nothing left to undo.
    if (tally.done) return;
    tally.done = true;
    show.end();
    render(null, layer);
    layer.remove();
    table.classList.remove('dm-ending');
  };
  const finish = (): void => {
    stop();
    desk.draw();
  };
  const tally = { key, done: false, stop };
  state.tally = tally;
  layer.addEventListener('click', finish);

  const tell = (text: string, sum: number): void => {
    label.textContent = text;
    number.textContent = String(sum);
    show.move(number, BUMP, { duration: 160 });
    DominoAudio.play('count', 0, sum);
  };

  DominoAudio.play('whoosh', 0.4);
  // Chance is drawn once for each tile, since the flight ends and the count begins at this same
  // point and turn.
  const resting = tiles.map(() => ({
    point: {
      x: pile.x + spread(size.width * PILE_REACH.x),
      y: pile.y + spread(size.height * PILE_REACH.y),
    },
    turn: spread(75),
  }));
  for (const [index, element] of elements.entries()) {
    const home = homes[index]!;
    const { point, turn } = resting[index]!;
    const delay = takeOffs[index]!;
    const back = element.querySelector('.back');
    // The top of the arc, 56 pixels above the middle of the way. A tile with a back is squeezed to
    // 0.04 of its width there, as if seen from its edge.
    const halfWay = { x: (home.point.x + point.x) / 2, y: (home.point.y + point.y) / 2 - 56 };
    show.move(
      element,
      [
        { transform: at(home.point, 0, home.scale), easing: 'ease-out' },
        { transform: at(halfWay, turn / 2, 1.22, back ? 0.04 : 1), easing: 'ease-in' },
        { transform: at(point, turn, 1) },
      ],
      { duration: flight, delay },
    );
    if (back) {
      // Two frames at 0.5 make the back go at one stroke, just when the tile is at its narrowest;
      // a single frame would let it fade.
      const turned = [
        { offset: 0, opacity: 1 },
        { offset: 0.5, opacity: 1 },
        { offset: 0.5, opacity: 0 },
        { offset: 1, opacity: 0 },
      ];
      show.move(back, turned, { duration: flight, delay });
    }
    if (index % 3 === 0) {
      show.at(delay + (flight * 520) / 720, () => DominoAudio.play('clack', 0.22));
    }
  }

  let sum = 0;
  for (const [index, { at: start, length }] of steps.entries()) {
    const element = elements[index]!;
    const slot = slots[index]!;
    const { point, turn } = resting[index]!;
    show.at(start, () => {
      element.classList.add('cnt');
      show.move(
        element,
        [
          { transform: at(point, turn, 1), easing: 'ease-out' },
          {
            offset: 0.4,
            transform: at({ x: point.x, y: point.y - 38 }, 0, 1.38),
            easing: 'ease-in-out',
          },
          { transform: at(slot, 0, COUNTED_SCALE) },
        ],
        { duration: length * 1.15 },
      );
    });
    // With a length of 400 the sum rises at 360 ms, while the tile's movement of 460 ms is coming
    // to rest.
    show.at(start + length * 0.9, () => {
      const pips = pipsOf(tiles[index]!.tile);
      sum += pips;
      tell(t('counting'), sum);
      element.classList.remove('cnt');
      const plus = flourish(
        layer,
        'plus',
        { x: slot.x, y: slot.y - wide },
        [
          { transform: 'none', opacity: 1 },
          { offset: 0.6, opacity: 1 },
          { transform: 'translateY(-24px)', opacity: 0 },
        ],
        { duration: 800, easing: 'ease-out' },
      );
      // `flourish` hands back the movement and not the element, so the text is set through the
      // movement's target.
      const effect = plus.effect as KeyframeEffect;
      if (effect.target) effect.target.textContent = `+${pips}`;
    });
  }

  const rounded = roundScore(result.raw);
  const isRounded = rounded !== result.raw;
  show.at(counted + 380, () => tell(t('raw_total'), result.raw));
  if (isRounded) show.at(counted + 1_050, () => tell(t('rounded'), rounded));
  // If rounding changes nothing its step is left out, and the end comes 650 ms sooner.
  const last = counted + (isRounded ? 1_700 : 1_050);
  show.at(last, () => {
    for (const [index, element] of elements.entries()) {
      show.move(element, [{ opacity: 1 }, { opacity: 0 }], { duration: 380, delay: index * 12 });
    }
    layer.classList.add('fin');
    label.textContent = scoresLine(desk, result.side!);
    // Nobody's words stand where the whole number will.
    number.textContent = String(result.points);
    makeRoomForBubbles(desk);
    countUp(number, result.points);
    DominoAudio.play('total');
  });
  show.at(last + SHOWN_MS, finish);
};
