import { tick } from './roomClock';
import { resolveDropVote } from './roomDrop';
import {
  afterGameEnd,
  afterRoundEnd,
  applyMove,
  resolveGigaVote,
  schedulePause,
  scheduleTurn,
} from './roomFlow';
import {
  addBot,
  config,
  type Handler,
  join,
  kick,
  leaveLobby,
  type Outcome,
  ready,
  removeBot,
  sit,
  start,
} from './roomLobby';
import { isActive, isHuman, pushEvent, replacedSeatOf, seatOf, welcomeBack } from './roomSeats';
import { talkOfEmote } from './roomTalk';
import { GIGA_TARGETS } from './session';
import { T } from './timings';
import type { PlayerCommand, RoomCommand, RoomState, RoundAction, SeatIndex, Step } from './types';
import { textOf } from './values';

const EMOTE_LENGTH = 12;
/** A bot waits no longer than this once its partner has refused the opening. */
const AFTER_REFUSED_OFFER_MS = 350;

const isPause = ({ phase }: RoomState): boolean => phase === 'roundEnd' || phase === 'gameEnd';

/**
 * Whoever gives a sign of life plays for themselves again: a turn of theirs starts afresh, and a table
 * that rested goes on.
 */
export const takeBack = (step: Step, command: RoomCommand): void => {
  const { room } = step;
  const isGoing =
    command.type === 'tick' ||
    command.type === 'leave' ||
    (command.type === 'presence' && !command.connected);
  const seat = isGoing ? -1 : seatOf(room.seats, command.uid);
  if (!room.seats[seat]?.away) return;
  Object.assign(room.seats[seat], { away: false, timeouts: 0 });
  if (room.phase === 'playing' && room.round?.turn === seat) scheduleTurn(step, 0);
  else if (isPause(room)) schedulePause(step);
};

const hasVoted = (votes: object, uid: string): boolean => Object.hasOwn(votes, uid);

/** The pause after a round or game is over once nobody who is there, and awake, still looks at the result. */
const endPause = (step: Step): void => {
  const { room } = step;
  const present = room.seats.filter(isActive).filter(player => player.connected);
  if (!present.length || !present.every(player => hasVoted(room.acks, player.uid))) return;
  if (room.phase === 'roundEnd') afterRoundEnd(step);
  else if (room.phase === 'gameEnd') afterGameEnd(step);
};

const presence: Handler<'presence'> = (step, { uid, connected }) => {
  const { room, now } = step;
  const seat = seatOf(room.seats, uid);
  if (seat < 0) {
    const replaced = replacedSeatOf(room.seats, uid);
    if (!replaced?.rejoinReady || connected) return 'not_seated';
    replaced.rejoinReady = false;
    return;
  }
  if (connected) {
    welcomeBack(room, seat, now);
  } else if (room.seats[seat]!.connected) {
    Object.assign(room.seats[seat]!, { connected: false, lastSeen: now });
    endPause(step);
  }
};

const act = (step: Step, uid: string, action: RoundAction): Outcome => {
  const { room } = step;
  if (room.phase !== 'playing') return 'no_round';
  const seat = seatOf(room.seats, uid);
  if (seat < 0) return 'not_seated';
  room.seats[seat]!.timeouts = 0;
  return applyMove(step, seat, action);
};

/** The bot that waits to hand its opening over. */
const offeringSeat = ({ deadline }: RoomState): SeatIndex | null =>
  deadline?.kind === 'bot' && deadline.offer ? deadline.seat : null;

const take: Handler<'take'> = (step, { uid }) =>
  offeringSeat(step.room) === null ? 'no_offer' : act(step, uid, { type: 'take' });

const refuseOffer: Handler<'nooffer'> = ({ room, now }, { uid }) => {
  const seat = seatOf(room.seats, uid);
  if (seat < 0) return 'not_seated';
  const offering = offeringSeat(room);
  if (offering === null || !room.round || seat !== (offering + 2) % room.round.n) return 'no_offer';
  room.deadline = { kind: 'bot', seat: offering, at: now + AFTER_REFUSED_OFFER_MS };
};

const goOn: Handler<'continue'> = (step, { uid }) => {
  const { room } = step;
  if (seatOf(room.seats, uid) < 0) return 'not_seated';
  if (!isPause(room)) return 'nothing_to_continue';
  room.acks[uid] = true;
  endPause(step);
};

const gigaVote: Handler<'gigaVote'> = (step, { uid, choice, target }) => {
  const { room } = step;
  if (room.phase !== 'gigaVote') return 'no_vote_open';
  if (seatOf(room.seats, uid) < 0) return 'not_seated';
  room.votes[uid] = {
    choice: choice === 'play' ? 'play' : 'end',
    target: target === GIGA_TARGETS.long ? GIGA_TARGETS.long : GIGA_TARGETS.short,
  };
  if (room.seats.filter(isHuman).every(player => hasVoted(room.votes, player.uid))) {
    resolveGigaVote(step);
  }
};

const emote: Handler<'emote'> = (step, command) => {
  const { room, now } = step;
  const seat = seatOf(room.seats, command.uid);
  if (seat < 0) return 'not_seated';
  if (room.emote && now - room.emote.at < T.emote) return 'too_fast';
  const id = textOf(command.id).slice(0, EMOTE_LENGTH);
  room.emote = { seat, id, at: now };
  pushEvent(room, { k: 'emote', seat, id });
  talkOfEmote(step, seat, id);
};

/** During a game the seat is kept, and the others soon vote on it. */
const leave: Handler<'leave'> = (step, { uid }) => {
  const { room, now } = step;
  const seat = seatOf(room.seats, uid);
  const replaced = replacedSeatOf(room.seats, uid);
  if (seat < 0 && !replaced) return 'not_seated';
  if (replaced) Object.assign(replaced, { rejoinReady: false, left: true });
  else if (room.phase === 'lobby') leaveLobby(room, seat);
  else {
    Object.assign(room.seats[seat]!, { connected: false, lastSeen: now - T.grace, left: true });
    endPause(step);
  }
};

/** The others decide, but nobody waits for the vote of somebody who sleeps. */
const dropVote: Handler<'dropVote'> = (step, { uid, choice }) => {
  const { room } = step;
  const vote = room.dropVote;
  if (!vote) return 'no_vote_open';
  const seat = seatOf(room.seats, uid);
  if (seat < 0 || seat === vote.seat) return 'cannot_vote';
  vote.votes[uid] = choice === 'end' ? 'end' : 'bot';
  const voters = room.seats.filter((_, index) => index !== vote.seat).filter(isActive);
  if (voters.every(player => !player.connected || hasVoted(vote.votes, player.uid))) {
    resolveDropVote(step);
  }
};

/** The seat itself comes back at the next deal. */
const reclaim: Handler<'reclaim'> = (step, { uid }) => {
  const { room } = step;
  const seat = replacedSeatOf(room.seats, uid);
  if (!seat) return 'nothing_to_reclaim';
  Object.assign(seat, { rejoinReady: true, connected: true });
  // A table that rested has somebody to go on for.
  if (!room.deadline && isPause(room)) schedulePause(step);
};

export const COMMANDS: { [Type in PlayerCommand['type']]: Handler<Type> } = {
  presence,
  join,
  sit,
  ready,
  config,
  addBot,
  removeBot,
  kick,
  start,
  play: (step, { uid, tile, end }) => act(step, uid, { type: 'play', tile, end }),
  draw: (step, { uid }) => act(step, uid, { type: 'draw' }),
  pass: (step, { uid }) => act(step, uid, { type: 'pass' }),
  lead: (step, { uid }) => act(step, uid, { type: 'lead' }),
  take,
  nooffer: refuseOffer,
  continue: goOn,
  gigaVote,
  emote,
  leave,
  dropVote,
  reclaim,
  tick,
};
