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
import { isHuman, pushEvent, seatOf, welcomeBack } from './roomSeats';
import { talkOfEmote } from './roomTalk';
import { GIGA_TARGETS } from './session';
import { T } from './timings';
import type { PlayerCommand, RoomCommand, RoomState, RoundAction, SeatIndex, Step } from './types';
import { textOf } from './values';

const EMOTE_LENGTH = 12;
/** A bot whose partner does not want the opening waits no longer than this. */
const AFTER_REFUSED_OFFER_MS = 350;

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
  else if (room.phase === 'roundEnd' || room.phase === 'gameEnd') schedulePause(step);
};

const presence: Handler<'presence'> = ({ room, now }, { uid, connected }) => {
  const seat = seatOf(room.seats, uid);
  if (seat < 0) {
    const replaced = room.seats.find(player => player.bot && player.replacedUid === uid);
    if (!replaced?.rejoinReady || connected) return 'not_seated';
    replaced.rejoinReady = false;
    return;
  }
  if (connected) {
    welcomeBack(room, seat, now);
  } else if (room.seats[seat]!.connected) {
    Object.assign(room.seats[seat]!, { connected: false, lastSeen: now });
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

const hasVoted = (votes: object, uid: string): boolean => Object.hasOwn(votes, uid);

const goOn: Handler<'continue'> = (step, { uid }) => {
  const { room } = step;
  if (seatOf(room.seats, uid) < 0) return 'not_seated';
  if (room.phase !== 'roundEnd' && room.phase !== 'gameEnd') return 'nothing_to_continue';
  room.acks[uid] = true;
  const present = room.seats.filter(isHuman).filter(player => player.connected);
  if (!present.every(player => hasVoted(room.acks, player.uid))) return;
  if (room.phase === 'roundEnd') afterRoundEnd(step);
  else afterGameEnd(step);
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
const leave: Handler<'leave'> = ({ room, now }, { uid }) => {
  const seat = seatOf(room.seats, uid);
  if (seat < 0) return 'not_seated';
  if (room.phase === 'lobby') leaveLobby(room, seat);
  else {
    Object.assign(room.seats[seat]!, { connected: false, lastSeen: now - T.grace, left: true });
  }
};

const dropVote: Handler<'dropVote'> = (step, { uid, choice }) => {
  const { room } = step;
  const vote = room.dropVote;
  if (!vote) return 'no_vote_open';
  const seat = seatOf(room.seats, uid);
  if (seat < 0 || seat === vote.seat) return 'cannot_vote';
  vote.votes[uid] = choice === 'end' ? 'end' : 'bot';
  const voters = room.seats.filter((_, index) => index !== vote.seat).filter(isHuman);
  if (voters.every(player => !player.connected || hasVoted(vote.votes, player.uid))) {
    resolveDropVote(step);
  }
};

/** The seat itself comes back at the next deal. */
const reclaim: Handler<'reclaim'> = ({ room }, { uid }) => {
  const seat = room.seats.find(player => player.bot && player.replacedUid === uid);
  if (!seat) return 'nothing_to_reclaim';
  Object.assign(seat, { rejoinReady: true, connected: true });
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
