import { bestEndFor, endsFor } from '../../bestEnd';
import { chooseAction } from '../../bots';
import type { LegalMove, Tile } from '../../types';
import { centreOf, playClass } from '../motion/stage';
import { ctrl } from '../settings/records';
import { isTipDue, type Tip } from '../settings/seenOnce';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { t } from '../texts/i18n';

/** What the player does with their tiles, however they ask for it. */

/** A play that nobody answers may be tried again after this time. */
const ANSWER_MS = 1_500;
const REFUSAL_MS = 300;

export const tipOnce = (desk: TableDesk, tip: Tip): void => {
  if (isTipDue(tip)) desk.toast(t(tip));
};

/** The tile rises at once, and flies when the referee agrees. */
export const sendPlay = async (
  desk: TableDesk,
  { tile, end }: LegalMove,
  from?: Point,
): Promise<void> => {
  const { state, nodes } = desk;
  const held = nodes.handTiles.get(tile);
  if (state.playLock || !desk.myTurnNow() || !held) return;
  const play = { tile, point: from ?? centreOf(held) };
  Object.assign(state, { playLock: true, myPlayFrom: play, selectedTile: null, hintMove: null });
  desk.later(ANSWER_MS, () => {
    if (state.myPlayFrom === play) state.playLock = false;
  });
  const answer = desk.sendCommand({ type: 'play', tile, end });
  // Unless it has flown already: a referee on this device answers at once.
  if (state.myPlayFrom === play) desk.draw();
  if ((await answer).ok || state.myPlayFrom !== play) return;
  state.myPlayFrom = null;
  desk.draw();
};

const refuseTile = (desk: TableDesk, tile: Tile): void => {
  const held = desk.nodes.handTiles.get(tile);
  if (held) playClass(desk, held, 'nope', REFUSAL_MS);
  DominoAudio.play('click');
};

export const selectTile = (desk: TableDesk, tile: Tile): void => {
  const { state } = desk;
  const ends = endsFor(state.myMoves, tile);
  const isKept = state.endPref !== null && ends.includes(state.endPref);
  Object.assign(state, {
    selectedTile: tile,
    hintMove: null,
    endPref: isKept ? state.endPref : (ends[0] ?? null),
  });
  DominoAudio.play('click');
  desk.draw();
};

export const dropSelection = (desk: TableDesk): void => {
  Object.assign(desk.state, { selectedTile: null, hintMove: null });
  desk.draw();
};

/** A tile was pressed and let go where it lay. */
export const tapTile = (desk: TableDesk, tile: Tile): void => {
  const { state } = desk;
  const end = state.seatView && bestEndFor(state.seatView, state.myMoves, tile);
  if (!end || !desk.myTurnNow() || ctrl.play === 'drag') {
    refuseTile(desk, tile);
    if (end && ctrl.play === 'drag') tipOnce(desk, 'tip_dragonly');
  } else if (ctrl.play === 'select' && state.selectedTile !== tile) {
    state.endPref = end;
    selectTile(desk, tile);
    tipOnce(desk, 'tip_select');
  } else {
    const isChoice = endsFor(state.myMoves, tile).length > 1;
    if (isChoice && ctrl.play === 'tap') tipOnce(desk, 'tip_drag');
    void sendPlay(desk, { tile, end });
  }
};

/** What a good bot would do with these tiles. */
export const showHint = (desk: TableDesk): void => {
  const { state, ctx } = desk;
  if (!ctx.hints || !desk.myTurnNow() || !state.myMoves.length) return;
  const action = chooseAction(state.seatView!, 'hard');
  if (action?.type !== 'play') return;
  const { tile, end } = action;
  Object.assign(state, { selectedTile: null, hintMove: { tile, end: end ?? 'C' } });
  desk.draw();
};
