import { unmarkedName } from '../../roomSeats';
import type { PublicRoom, RoomEvent, RoundView, SeatIndex } from '../../types';
import { DominoAudio } from '../sound/audio';
import type { TableDesk, ToastLook } from '../tableState';
import { clearNotes, showBubble, showNote } from '../talk/bubbles';
import { showTalkEvent } from '../talk/talkEvent';
import { t } from '../texts/i18n';
import { dealAnimation } from './deal';
import { canSlam, prepareEndShow, startSlam } from './endShow';
import { drawFly, flyIn, passKnock } from './flights';

/** What happened at the table since the last update: each event becomes movement, sound or words. */

/** From the winning tile's flight to the end of its slam. */
const SLAM_HOLD_MS = 2_800;
/** The last tile settles before the result covers it. */
const LANDING_HOLD_MS = 1_300;
/** Somebody who has just come back looks around first. */
const EXPLAINED_MS = 6_000;

type Play = Extract<RoomEvent, { k: 'play' }>;

/** Bubbles have to be measured, which takes a frame of its own: the move itself comes first. */
const AFTER_MOVE_MS = 20;

/** The play that ended the round, when it deserves a slam. */
const winningPlay = ({ result, status }: RoundView, news: RoomEvent[]): Play | undefined => {
  const wentOut = status === 'over' && result?.type === 'domino' && !result.tie;
  if (!wentOut || !canSlam()) return undefined;
  return news.findLast(
    (event): event is Play => event.k === 'play' && event.seat === result.winner,
  );
};

const nameAt = ({ seats }: PublicRoom, seat: SeatIndex): string =>
  unmarkedName(seats[seat]?.name ?? '?');

const tellTakeover = (desk: TableDesk, seat: SeatIndex, look?: ToastLook): void =>
  desk.toast(t('bot_took_over', { name: nameAt(desk.state.room!, seat) }), look);

/** Whoever comes back to a bot in their seat is told so once, however long ago it sat down. */
const explainBot = (desk: TableDesk): void => {
  const { state } = desk;
  const isReplaced = state.mySeat < 0 && state.viewSeat >= 0;
  if (isReplaced && !state.isReplaced) tellTakeover(desk, state.viewSeat, { ms: EXPLAINED_MS });
  state.isReplaced = isReplaced;
};

const followEvent = (desk: TableDesk, room: PublicRoom, event: RoomEvent, slam?: Play): void => {
  const { state } = desk;
  const now = Date.now();
  switch (event.k) {
    case 'deal':
      clearNotes(desk);
      dealAnimation(desk);
      break;
    case 'play':
      if (event === slam) {
        state.pendingSlam = { seat: event.seat, tile: event.tile };
        state.overlayHoldUntil = now + SLAM_HOLD_MS;
      } else {
        state.flySources.set(event.tile, event.seat);
      }
      break;
    case 'draw':
      DominoAudio.play('draw');
      drawFly(desk, event.seat);
      break;
    case 'pass':
      DominoAudio.play('pass');
      desk.later(AFTER_MOVE_MS, () => showNote(desk, event.seat, 'said_pass'));
      passKnock(desk, event.seat);
      break;
    case 'emote':
      if (event.seat === state.mySeat && event.id === state.shownAhead) state.shownAhead = null;
      else showTalkEvent(desk, event);
      break;
    case 'take':
    case 'lead':
      DominoAudio.play('pass');
      if (event.seat === state.mySeat) break;
      desk.toast(
        t(event.k === 'take' ? 'take_done' : 'lead_given', { name: nameAt(room, event.seat) }),
      );
      break;
    case 'roundOver':
      state.overlayHoldUntil = Math.max(state.overlayHoldUntil, now + LANDING_HOLD_MS);
      break;
    case 'botTakeover':
      if (event.seat !== state.viewSeat) tellTakeover(desk, event.seat);
      break;
  }
};

const warnOfLastTiles = (desk: TableDesk, { status, handCounts }: RoundView): void => {
  const { state } = desk;
  if (status === 'playing' && state.lastCounts) {
    for (const [seat, count] of handCounts.entries()) {
      if (count !== 1 || (state.lastCounts[seat] ?? 1) === 1) continue;
      DominoAudio.play('last', 0.8);
      desk.later(AFTER_MOVE_MS, () => showBubble(desk, seat, { text: t('last_tile') }));
    }
  }
  state.lastCounts = handCounts;
};

/** Before an update is drawn. Somebody who has just come to the table hears nothing of what went before. */
export const followEvents = (desk: TableDesk): void => {
  const { state } = desk;
  const { room } = state;
  if (!room?.round) return;
  explainBot(desk);
  const { round, events } = room;
  const newest = Math.max(0, ...events.map(event => event.n));
  if (state.lastEventN === null) {
    // The bots' first remarks bear the same number as the deal.
    const isJustDealt = events.some(event => event.k === 'deal' && event.n === newest);
    if (isJustDealt && round.status === 'playing') dealAnimation(desk);
    else state.lastCounts = round.handCounts;
  } else {
    const news = events.filter(event => event.n > state.lastEventN!);
    const slam = winningPlay(round, news);
    for (const event of news) followEvent(desk, room, event, slam);
    warnOfLastTiles(desk, round);
  }
  state.lastEventN = newest;
  prepareEndShow(round);
};

/** After an update has been drawn: new tiles on the board fly in from their players. */
export const moveNewTiles = (desk: TableDesk): void => {
  const { state, nodes } = desk;
  const { pendingSlam, flySources } = state;
  if (pendingSlam) {
    const link = nodes.boardTiles.get(pendingSlam.tile);
    if (!link || !startSlam(desk, link, pendingSlam)) {
      state.overlayHoldUntil = Math.min(state.overlayHoldUntil, Date.now() + LANDING_HOLD_MS);
      flySources.set(pendingSlam.tile, pendingSlam.seat);
    }
    state.pendingSlam = null;
  }
  for (const [tile, seat] of flySources) {
    const link = nodes.boardTiles.get(tile);
    if (link && !state.firstUpdate) flyIn(desk, link, tile, seat);
  }
  flySources.clear();
  state.myPlayFrom = null;
};
