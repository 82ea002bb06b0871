/*
 * Builds the table's element and the desk, the shared object through which components, duties and
 * button acts reach state, nodes, timers and the referee. Each snapshot passes through update: it
 * is stored, the event duties run, the legal moves are worked out, the table is drawn, and the
 * duties that need the finished drawing follow. Timers and clean-up actions are collected in one
 * set, so destroy can end them together.
 */
import { render } from 'preact';
import { afterPaint } from '../../../core/loading/afterPaint';
import { legalFor } from '../bots';
import { seatOf, viewSeatOf } from '../roomSeats';
import type { RoomSnapshot } from '../types';
import { TableView, tableDuties } from './tableParts';
import {
  newTableState,
  type TableContext,
  type TableDesk,
  type TableHandle,
  type ToastLook,
} from './tableState';
import { react } from './talk/react';
import { errorText } from './texts/i18n';
import { showToast } from './toast';

/** Tiles take a moment longer to settle than the deal lasts. */
const AFTER_DEAL_MS = 40;

const createDesk = (host: HTMLElement, ctx: TableContext) => {
  const state = newTableState();
  // Holds the stop functions of running timers and the actions given to onEnd.
  const endings = new Set<() => void>();
  let isOver = false;

  const desk: TableDesk = {
    ctx,
    state,
    nodes: {
      table: host,
      board: null,
      layer: null,
      boneyard: null,
      hand: null,
      seats: new Map(),
      boardTiles: new Map(),
      handTiles: new Map(),
    },
    serverNow: () => Date.now() + ctx.skew(),
    myTurnNow: () =>
      state.room?.phase === 'playing' &&
      state.room.round?.status === 'playing' &&
      state.mySeat >= 0 &&
      state.room.round.turn === state.mySeat &&
      desk.serverNow() >= state.dealLockUntil,
    // Uses no `this`, because callers take it out of the desk or pass it on as a bare callback.
    draw() {
      if (!isOver) render(<TableView desk={desk} />, host);
    },
    async sendCommand(command) {
      const answer = await (command.type === 'emote' ? react(desk, command) : ctx.send(command));
      // After a refusal no snapshot need follow, so the lock is lifted here. Otherwise findMoves
      // lifts it with the next snapshot.
      if (!answer.ok && !isOver) {
        state.playLock = false;
        desk.toast(errorText(answer.error));
        desk.draw();
      }
      return answer;
    },
    toast(text: string, look?: ToastLook) {
      // The first drawing clears whatever is in the table already.
      if (state.firstUpdate) desk.later(0, () => showToast(host, text, look));
      else if (!isOver) showToast(host, text, look);
    },
    later(ms, action) {
      const stop = (): void => {
        clearTimeout(timer);
        endings.delete(stop);
      };
      const timer = setTimeout(() => {
        // A timer that has fired leaves the set, or the set would grow for as long as the table
        // lives.
        endings.delete(stop);
        action();
      }, ms);
      endings.add(stop);
      return stop;
    },
    onEnd: action => void endings.add(action),
  };

  const end = (): void => {
    // Set first, so that an action run below can no longer draw or show a toast.
    isOver = true;
    // Each stop takes itself out of the set, so the loop walks over a copy.
    for (const stop of [...endings]) stop();
    endings.clear();
    // Unmounts the components, which runs the clean-up of their effects.
    render(null, host);
  };
  return { desk, end };
};

/** More moves than these at once are old news. */
const FOLLOWED_MOVES = 3;

/** Whoever comes back to a table sees it as it is now, without the flights of what they missed. */
const skipMissed = ({ state }: TableDesk, { pub }: RoomSnapshot): void => {
  const { lastEventN, snapshot } = state;
  if (lastEventN === null) return;
  const moves = pub.events.filter(event => event.k === 'play' && event.n > lastEventN).length;
  // Three new moves are still played out, four are skipped. After an offline snapshot a single one
  // is enough to skip.
  if (moves > (snapshot?.offline ? 0 : FOLLOWED_MOVES)) {
    Object.assign(state, { lastEventN: null, firstUpdate: true });
  }
};

/** Turns the snapshot into what the table is drawn and played from. */
const takeSnapshot = (desk: TableDesk, snapshot: RoomSnapshot): void => {
  const { state, ctx } = desk;
  const { pub, hand } = snapshot;
  const { uid } = ctx.user;
  const mySeat = seatOf(pub.seats, uid);
  // viewSeat decides whose side the table is seen from, mySeat who may act. They differ when a bot
  // sits in the user's seat.
  const viewSeat = viewSeatOf(pub.seats, uid);
  Object.assign(state, { snapshot, room: pub, hand, mySeat, viewSeat });
  state.seatView = pub.round && {
    ...pub.round,
    seat: mySeat < 0 ? null : mySeat,
    myHand: hand,
  };
};

const findMoves = (desk: TableDesk): void => {
  const { state } = desk;
  // Empty unless it is the player's turn and the deal is over, which also clears the selection and
  // the hint below.
  state.myMoves = state.seatView && desk.myTurnNow() ? legalFor(state.seatView) : [];
  const isPlayable = (tile: number | undefined | null): boolean =>
    state.myMoves.some(move => move.tile === tile);
  if (!isPlayable(state.selectedTile)) state.selectedTile = null;
  if (!isPlayable(state.hintMove?.tile)) state.hintMove = null;
  state.playLock = false;
};

/** The screen of a game in progress. It stays in `root` until it is destroyed. */
export const createTable = (root: HTMLElement, ctx: TableContext): TableHandle => {
  const host = document.createElement('div');
  host.className = 'dm-table';
  host.tabIndex = -1;
  root.append(host);
  afterPaint(() => {
    if (!host.contains(document.activeElement)) host.focus({ preventScroll: true });
  });
  const { desk, end } = createDesk(host, ctx);
  const { state } = desk;
  let stopDealEnd = (): void => {};

  const update = (snapshot: RoomSnapshot): void => {
    // Must run before takeSnapshot, since it reads the previous snapshot's offline mark.
    skipMissed(desk, snapshot);
    takeSnapshot(desk, snapshot);
    const { round } = snapshot.pub;
    if (!round) return;
    for (const duty of tableDuties.events) duty(desk);
    findMoves(desk);
    desk.draw();
    for (const duty of tableDuties.drawn) duty(desk);
    // Set only after the duties, which can still compare it with the new turn.
    state.lastTurnSeat = round.turn;
    state.firstUpdate = false;

    // A newer snapshot replaces the pending update, so at most one is waiting.
    stopDealEnd();
    const dealtIn = state.dealLockUntil - desk.serverNow();
    if (dealtIn <= 0 || round.status !== 'playing') return;
    stopDealEnd = desk.later(dealtIn + AFTER_DEAL_MS, () => {
      // While tiles were dealt nobody could move. Forgetting the seat makes the turn look new when
      // the same snapshot is taken again, now with the moves open.
      state.lastTurnSeat = null;
      if (state.snapshot) update(state.snapshot);
    });
  };

  for (const duty of tableDuties.start) duty(desk);
  return {
    update,
    repaint() {
      if (state.snapshot) update(state.snapshot);
    },
    destroy() {
      end();
      host.remove();
    },
  };
};
