/*
 * One keydown listener on the document turns keys into the same actions that taps lead to. Muting
 * and Escape work out of turn as well, while the keys in `TURN_KEYS` need the player's turn and no
 * open overlay. The arrows choose a tile and an end in `desk.state`, and flipping and playing read
 * that choice afterwards.
 */
import { endsFor } from '../../bestEnd';
import { toggleMute } from '../board/tableActs';
import type { TableDesk } from '../tableState';
import { dropSelection, selectTile, sendPlay, showHint, tapTile } from './plays';

/** The table by keyboard. */

const TYPING = 'input, select, textarea';
const PRESSED = 'button, a, summary';

/** Steps through the tiles that fit, round and round. The focus goes along, so screen readers name the tile. */
const stepTile = (desk: TableDesk, by: 1 | -1): void => {
  const { state, nodes } = desk;
  const playable = state.handOrder.filter(tile => endsFor(state.myMoves, tile).length);
  if (!playable.length) return;
  // Without a selection `from` is -1: a step right gives 0, the first tile, while a step left
  // needs its own case to reach the last one. With three tiles, a step left from 0 gives (-1 + 3)
  // % 3 = 2.
  const from = state.selectedTile === null ? -1 : playable.indexOf(state.selectedTile);
  const next = from < 0 && by < 0 ? playable.length - 1 : from + by;
  const tile = playable[(next + playable.length) % playable.length]!;
  selectTile(desk, tile);
  nodes.handTiles.get(tile)?.focus({ preventScroll: true });
};

const flipEnd = (desk: TableDesk): void => {
  const { state } = desk;
  if (state.selectedTile === null) return;
  const ends = endsFor(state.myMoves, state.selectedTile);
  // An `endPref` that isn't among the ends has index -1, so the first end is taken. A tile with a
  // single end keeps it, and one that fits nowhere leaves null.
  state.endPref = ends[(ends.indexOf(state.endPref!) + 1) % ends.length] ?? null;
  desk.draw();
};

const playSelected = (desk: TableDesk): void => {
  const { selectedTile: tile, endPref, myMoves } = desk.state;
  // A focused tile goes before the selected one and counts as a tap, so in select mode the first
  // Enter only selects it.
  const focused = [...desk.nodes.handTiles].find(([, held]) => held === document.activeElement);
  if (focused && focused[0] !== tile) {
    tapTile(desk, focused[0]);
    return;
  }
  const ends = tile === null ? [] : endsFor(myMoves, tile);
  // The preferred end may not fit this tile, and then its first legal end is used.
  const end = ends.find(open => open === endPref) ?? ends[0];
  if (end) void sendPlay(desk, { tile: tile!, end });
};

/** Only when no tile fits. */
const drawOrPass =
  (type: 'draw' | 'pass') =>
  (desk: TableDesk): void => {
    const { myMoves, room } = desk.state;
    const canDraw = room!.round!.boneyardCount > 0;
    // Drawing needs a boneyard with tiles and passing an empty one, so of the two keys only one
    // can work at a time.
    if (!myMoves.length && canDraw === (type === 'draw')) void desk.sendCommand({ type });
  };

const TURN_KEYS: Readonly<Record<string, (desk: TableDesk) => void>> = {
  ArrowLeft: desk => stepTile(desk, -1),
  ArrowRight: desk => stepTile(desk, 1),
  Enter: playSelected,
  ' ': playSelected,
  f: flipEnd,
  d: drawOrPass('draw'),
  p: drawOrPass('pass'),
  h: showHint,
};
/** Keys that would also scroll the page, or press what has the focus. */
const TAKEN = ['ArrowLeft', 'ArrowRight', 'Enter', ' '];

/**
 * Escape undoes one thing at a time: with a panel open it closes that and leaves the selection
 * alone.
 */
const closePanel = (desk: TableDesk): void => {
  if (!desk.state.panel) {
    dropSelection(desk);
    return;
  }
  desk.state.panel = null;
  desk.draw();
};

export const listenToKeys = (desk: TableDesk): void => {
  const onKey = (event: KeyboardEvent): void => {
    const target = event.target instanceof Element ? event.target : document.body;
    const hasModifier = event.metaKey || event.ctrlKey || event.altKey;
    if (event.defaultPrevented || hasModifier || target.closest(TYPING)) return;
    if (desk.nodes.table?.inert && event.key === 'Escape') return;
    // Single characters are lowered so that Shift or Caps Lock doesn't matter; names such as
    // ArrowLeft stay as they are.
    const key = event.key.length === 1 ? event.key.toLowerCase() : event.key;
    if (key === 'm') toggleMute(desk);
    if (key === 'Escape') closePanel(desk);
    const act = Object.hasOwn(TURN_KEYS, key) ? TURN_KEYS[key] : undefined;
    // In a dialog, and on a button that has the focus, keys do what they do on any page.
    if (!act || document.querySelector('.dm-overlay') || !desk.myTurnNow()) return;
    const isPress = key === 'Enter' || key === ' ';
    // The browser clicks a focused button by itself, and acting here too would do two things at
    // one press.
    if (isPress && target.closest(PRESSED)) return;
    if (TAKEN.includes(key)) event.preventDefault();
    act(desk);
  };
  document.addEventListener('keydown', onKey);
  // The document outlives the table, so the listener has to be taken off it.
  desk.onEnd(() => document.removeEventListener('keydown', onKey));
};
