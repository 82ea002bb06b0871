/*
 * Draws the player's own tiles in their chosen order and sizes them to the table. The measured
 * table and the number of tiles give a tile width, which is shared through a CSS property on the
 * table and also decides whether the hand breaks into two rows. Each tile takes its look from the
 * desk's state, while presses are handled once for the whole hand.
 */
import { useLayoutEffect, useMemo } from 'preact/hooks';
import { handTileWidth } from '../../handOrder';
import { TILES } from '../../tiles';
import { T } from '../../timings';
import type { Tile as TileIndex } from '../../types';
import { enter } from '../board/enter';
import { useDealDelay } from '../board/SeatPlate';
import { useSize } from '../board/useSize';
import { DEAL_SHOWN_MS } from '../motion/dealTimes';
import { acc } from '../settings/records';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { Tile } from '../tiles/Tile';
import { createPress } from './press';

/** The classes of a tile on the player's turn. */
const tileLook = ({ state }: TableDesk, tile: TileIndex): string => {
  const isPlayable = state.myMoves.some(move => move.tile === tile);
  // A tile being dragged isn't marked as chosen, even though it is the selected one.
  const isChosen = state.selectedTile === tile && state.draggedTile !== tile;
  const states = {
    ok: isPlayable,
    no: !isPlayable,
    sel: isChosen || state.myPlayFrom?.tile === tile,
    hint: state.hintMove?.tile === tile,
  };
  // The keys are the class names themselves: a playable tile that is selected gives "ok sel".
  return Object.entries(states)
    .filter(([, isSo]) => isSo)
    .map(([name]) => name)
    .join(' ');
};

interface HeldProps {
  desk: TableDesk;
  tile: TileIndex;
  place: number;
}

function Held({ desk, tile, place }: HeldProps) {
  const isMine = desk.myTurnNow();
  const delay = useDealDelay(desk, place, desk.state.mySeat);
  // Outside the player's turn no tile is marked as playable or not; only the ghost of a dragged
  // one can remain.
  const look = [isMine && tileLook(desk, tile), desk.state.draggedTile === tile && 'ghost'];
  // The label reads the tile's numbers in reverse, so [3, 5] would be "5-3". `toReversed` makes a
  // copy, which leaves the shared table of tiles as it is.
  return (
    <Tile
      tile={tile}
      upright
      look={look.filter(Boolean).join(' ')}
      elementRef={enter(desk.nodes.handTiles, tile)}
      style={{ '--i': place, '--dl': delay }}
      role="button"
      tabIndex={isMine ? 0 : -1}
      aria-label={TILES[tile]!.toReversed().join('-')}
      aria-disabled={!desk.state.myMoves.some(move => move.tile === tile)}
    />
  );
}

/**
 * Counted with each tile when rows are planned: 9 tiles of 40 px need 9 × 50 = 450 px, so on a
 * table of 400 px the row is limited to 5 × 50 = 250 px, giving rows of 5 and 4.
 */
const WIDEST_GAP = 10;

/** Tiles that need a second row are split evenly between the two. */
const rowWidth = (held: number, tile: number, table: number): string | undefined =>
  held * (tile + WIDEST_GAP) > table ? `${Math.ceil(held / 2) * (tile + WIDEST_GAP)}px` : undefined;

/** The player's own tiles. */
export function Hand({ desk }: { desk: TableDesk }) {
  const { state, nodes } = desk;
  const room = state.room!;
  const size = useSize(() => nodes.table);
  // Kept for as long as the desk is the same, so a redraw in the middle of a press doesn't swap
  // its handlers.
  const press = useMemo(() => createPress(desk), [desk]);
  const held = state.hand.length;
  const width = size && handTileWidth({ ...size, held, factor: acc.k() });
  // Set before the browser paints, so the tiles aren't seen at an old width first. Without a width
  // the property is left alone.
  useLayoutEffect(() => {
    if (width) nodes.table?.style.setProperty('--hu', `${width}px`);
  }, [width, nodes]);
  // The lock's end minus the deal's length is when the deal began; the class stays for
  // `DEAL_SHOWN_MS` from then, by the server's clock.
  const isDropping = desk.serverNow() < state.dealLockUntil - T.deal + DEAL_SHOWN_MS;
  const looks = ['dm-hand', desk.myTurnNow() && 'myturn', isDropping && 'dealing'];
  // A new round changes the key, so the hand and its tiles are built afresh instead of being
  // reused.
  return (
    <div
      key={room.round!.round}
      ref={element => {
        nodes.hand = element;
      }}
      class={looks.filter(Boolean).join(' ')}
      style={{ maxWidth: width ? rowWidth(held, width, size.width) : undefined }}
      role="toolbar"
      aria-label={t('names_mine')}
      {...press}
    >
      {state.handOrder.map((tile, place) => (
        <Held key={tile} desk={desk} tile={tile} place={place} />
      ))}
    </div>
  );
}
