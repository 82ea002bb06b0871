import { useEffect, useLayoutEffect, useMemo } from 'preact/hooks';
import { BOARD_REACH, type BoardPlan, planBoard, prepareBoard, type Slot } from '../../boardPlan';
import type { PublicRoom, RoundView, TableEnd } from '../../types';
import type { TableDesk } from '../tableState';
import { makeRoomForBubbles } from '../talk/bubbles';
import { t } from '../texts/i18n';
import { Tile } from '../tiles/Tile';
import { BackPicture, TilePicture } from '../tiles/TilePicture';
import { isBoardTelling, isHot, litEnds } from './ends';
import { enter } from './enter';
import { turnLine } from './people';
import { isDealing } from './turns';
import { useSize } from './useSize';

/** The line is drawn at this many pixels per unit, and scaled as a whole. */
const UNIT = 52;
const BIGGEST_COIN = 34;
/** While the tiles fly into the hands. */
const PREPARE_MS = 900;

const px = (value: number): string => `${value}px`;

const boxOf = ({ x, y, w, h }: Slot, unit: number, fromX = 0, fromY = 0) => ({
  left: px(fromX + (x - w / 2) * unit),
  top: px(fromY + (y - h / 2) * unit),
  width: px(w * unit),
  height: px(h * unit),
});

interface LinkProps {
  desk: TableDesk;
  place: BoardPlan['tiles'][number];
  isNewest: boolean;
}

/** A tile of the line. Its place is moved, its picture is only ever turned. */
function Link({ desk, place, isNewest }: LinkProps) {
  const { t: tile, a, b, rot } = place;
  const picture = useMemo(() => <TilePicture a={a} b={b} />, [a, b]);
  return (
    <span
      ref={enter(desk.nodes.boardTiles, tile)}
      class={isNewest ? 'dm-link lastmv' : 'dm-link'}
      data-id={tile}
      style={{ ...boxOf(place, UNIT), '--rot': `${rot}deg` }}
    >
      {picture}
    </span>
  );
}

const newestTile = ({ status, history }: RoundView): number | undefined => {
  const last = history.findLast(entry => entry.k === 'play');
  return status === 'playing' ? last?.tile : undefined;
};

interface EndProps {
  desk: TableDesk;
  plan: BoardPlan;
  end: TableEnd;
}

/** The last tile on that side. Its coin is laid down when it has landed. */
const outerTile = ({ tiles }: BoardPlan, end: TableEnd) => (end === 'L' ? tiles[0] : tiles.at(-1));

/** An open end: a coin with its number, and the slot that opens under a tile that fits. */
function End({ desk, plan, end }: EndProps) {
  const slot = plan.slots[end]!;
  const outer = outerTile(plan, end);
  const open = end === 'L' ? outer?.a : outer?.b;
  const looks = ['dm-zone', litEnds(desk).includes(end) && 'on', isHot(desk, end) && 'hot'];
  return (
    <>
      <button
        type="button"
        class={looks.filter(Boolean).join(' ')}
        data-act="end"
        data-end={end}
        aria-label={outer ? `${t('pick_end')}: ${open}` : t('pick_end')}
        style={boxOf(slot, plan.unit, plan.x, plan.y)}
      />
      {outer && (
        <b
          key={outer.t}
          class="dm-coin"
          aria-hidden="true"
          style={{
            '--coin': px(Math.min(plan.unit, BIGGEST_COIN)),
            left: px(plan.x + slot.x * plan.unit),
            top: px(plan.y + slot.y * plan.unit),
          }}
        >
          {open}
        </b>
      )}
    </>
  );
}

/** Before the first tile: whose turn it is, and the tile that has to open. */
function Centre({ desk, round }: { desk: TableDesk; round: RoundView }) {
  const isDealt = !isDealing(desk);
  return (
    <div class={isDealt ? 'dm-centre' : 'dm-centre dealing'} aria-hidden="true">
      <p>{isDealt ? turnLine(desk, round.turn) : t('dealing')}</p>
      {isDealt && round.mustPlay !== null && <Tile tile={round.mustPlay} look="must" />}
    </div>
  );
}

function Boneyard({ desk, count }: { desk: TableDesk; count: number }) {
  return (
    <div
      class="dm-boneyard"
      ref={element => {
        desk.nodes.boneyard = element;
      }}
    >
      {[0, 1, 2].map(tile => (
        <i key={tile}>
          <BackPicture />
        </i>
      ))}
      {t('boneyard')} {count}
    </div>
  );
}

interface LineProps {
  desk: TableDesk;
  room: PublicRoom;
  plan: BoardPlan;
}

function Line({ desk, room, plan }: LineProps) {
  const round = room.round!;
  const newest = newestTile(round);
  return (
    <>
      <div
        key={round.round}
        class="dm-layer"
        ref={element => {
          desk.nodes.layer = element;
        }}
        style={{
          transform: `translate(${px(plan.x)}, ${px(plan.y)}) scale(${plan.unit / UNIT})`,
        }}
      >
        {plan.tiles.map(place => (
          <Link key={place.t} desk={desk} place={place} isNewest={place.t === newest} />
        ))}
      </div>
      {(Object.keys(plan.slots) as TableEnd[]).map(end => (
        <End key={end} desk={desk} plan={plan} end={end} />
      ))}
      {round.chain.length > 0 && (
        <p class="dm-hidden">
          {t('names_open')}: {round.ends.join(' · ')}
        </p>
      )}
    </>
  );
}

export function Board({ desk }: { desk: TableDesk }) {
  const { room } = desk.state;
  const size = useSize(() => desk.nodes.board);
  useLayoutEffect(() => makeRoomForBubbles(desk), [desk, size]);
  useEffect(() => {
    const round = desk.state.room?.round;
    if (!size || !round) return;
    return desk.later(PREPARE_MS, () => prepareBoard(round, size.width, size.height));
  }, [desk, size]);
  const round = room?.round;
  if (!round) return null;
  const plan = size && planBoard(round, size.width, size.height);
  return (
    <div
      class="dm-board"
      ref={element => {
        desk.nodes.board = element;
      }}
      style={{ '--reach': px(BOARD_REACH) }}
    >
      {isBoardTelling(desk) && <Centre desk={desk} round={round} />}
      {plan && <Line desk={desk} room={room} plan={plan} />}
      {round.boneyardCount > 0 && <Boneyard desk={desk} count={round.boneyardCount} />}
    </div>
  );
}
