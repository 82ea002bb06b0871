import { learn } from './bots';
import { giveSeatsBack, isActive, isBotDriven, isHuman, pushEvent } from './roomSeats';
import {
  choicesToJudge,
  resetRoundTalk,
  talkBeforeMove,
  talkOfDeal,
  talkOfDraw,
  talkOfGameEnd,
  talkOfPass,
  talkOfPlay,
  talkOfRoundEnd,
} from './roomTalk';
import { applyAction, legalMoves, publicView } from './round';
import { sessionAdvance, sessionGigaVote, sessionOnRoundEnd, sessionRound } from './session';
import { bankTickets, drawTickets } from './tickets';
import { PACE, T } from './timings';
import type {
  CloseReason,
  Deadline,
  RoomState,
  RoundAction,
  RoundError,
  RoundState,
  SeatIndex,
  Step,
} from './types';

/** How a table goes from turn to turn, round to round and game to game. */

const AFTER_DRAW_MS = 300;
const THINK = { least: 650, range: 900, insane: 300 };

/** A bot that may hand the opening over to a person waits a little for them to want it. */
const offersOpening = ({ cfg, seats }: RoomState, { chooser, chain, turn, n }: RoundState) =>
  cfg.offerOpen && chooser === turn && !chain.length && isActive(seats[(turn + 2) % n]);

const turnDeadline = (step: Step, round: RoundState, wait: number): Deadline => {
  const { room, now, rng } = step;
  const seat = round.turn;
  const player = room.seats[seat]!;
  const pace = PACE[room.cfg.pace];
  if (isBotDriven(player)) {
    const slower = player.bot && player.level === 'insane' ? THINK.insane : 0;
    const think = THINK.least + Math.floor(rng() * THINK.range) + slower;
    const pacedWait = wait === T.deal ? wait : Math.round(wait * pace);
    const at = now + pacedWait + Math.round(think * pace);
    return offersOpening(room, round)
      ? { kind: 'bot', seat, at: at + T.offer, offer: true }
      : { kind: 'bot', seat, at };
  }
  if (legalMoves(round, seat).length) {
    return { kind: 'turn', seat, at: now + wait + room.cfg.turnSeconds * 1000 };
  }
  return { kind: 'auto', seat, at: now + wait + Math.round(T.auto * pace) };
};

export const scheduleTurn = (step: Step, wait: number): void => {
  const { room, now } = step;
  const { round } = room;
  if (round?.status !== 'playing') {
    room.deadline = null;
    return;
  }
  room.turnAt = now + wait;
  room.deadline = turnDeadline(step, round, wait);
};

export const closeRoom = (room: RoomState, reason: CloseReason): void => {
  Object.assign(room, { phase: 'closed', closedReason: reason, deadline: null });
  pushEvent(room, { k: 'closed', reason });
};

/** Deals the session's next round. */
export const startRound = (step: Step): void => {
  const { room, rng } = step;
  giveSeatsBack(room);
  drawTickets(room);
  const session = room.session!;
  const round = sessionRound(session, rng);
  Object.assign(room, { round, phase: 'playing', acks: {}, votes: {} });
  resetRoundTalk(room);
  pushEvent(room, { k: 'deal', round: round.round, starter: round.starter });
  talkOfDeal(step, round, session);
  scheduleTurn(step, T.deal);
};

/** The only person at a table of bots is away: the bots don't play on alone, unless somebody waits for a seat. */
const isForgotten = ({ seats }: RoomState): boolean => {
  const people = seats.filter(isHuman);
  return people.length === 1 && people[0]!.away && !seats.some(seat => seat.rejoinReady);
};

/** Between rounds and games. */
export const schedulePause = ({ room, now }: Step): void => {
  const wait = room.phase === 'roundEnd' ? T.nextRound : T.gameEnd;
  room.deadline = isForgotten(room) ? null : { kind: 'next', at: now + wait };
};

const endRound = (step: Step, round: RoundState): void => {
  const { room } = step;
  const result = round.result!;
  room.session = sessionOnRoundEnd(room.session!, result);
  bankTickets(room);
  room.phase = 'roundEnd';
  room.acks = {};
  schedulePause(step);
  const { winner, tie, points, type } = result;
  pushEvent(room, { k: 'roundOver', winner, tie, points, type });
  talkOfRoundEnd(step, result);
  room.seats.forEach((player, seat) => {
    if (player.bot) learn(room.botMem, publicView(round, seat));
  });
};

/** Carries out a seat's action, or returns the reason why it can't. */
export const applyMove = (
  step: Step,
  seat: SeatIndex,
  action: RoundAction,
): RoundError | undefined => {
  const { room } = step;
  const before = room.round!;
  const choices = choicesToJudge(room, before, seat, action);
  const answer = applyAction(before, seat, action);
  if (!answer.ok) return answer.error;

  const after = answer.state;
  room.round = after;
  const done = after.history.at(-1)!;
  if (done.k === 'play') {
    const { tile, end } = done;
    talkBeforeMove(step, before, seat, { tile, end });
    pushEvent(room, { k: 'play', seat, tile, end });
    talkOfPlay(step, before, after, seat, { tile, end }, choices);
  } else {
    talkBeforeMove(step, before, seat, null);
    pushEvent(room, { k: done.k, seat });
    if (done.k === 'draw') talkOfDraw(step, seat);
    if (done.k === 'pass') talkOfPass(step, before, seat);
  }
  if (after.status === 'over') endRound(step, after);
  else scheduleTurn(step, done.k === 'draw' ? AFTER_DRAW_MS : 0);
};

/** The pause after a round is over. */
export const afterRoundEnd = (step: Step): void => {
  const { room } = step;
  const session = room.session!;
  if (session.phase === 'playing') {
    startRound(step);
    return;
  }
  room.phase = 'gameEnd';
  room.acks = {};
  schedulePause(step);
  pushEvent(room, { k: session.phase, winnerSide: session.winnerSide });
  talkOfGameEnd(step);
};

const startNextGame = (step: Step): void => {
  step.room.session = sessionAdvance(step.room.session!);
  startRound(step);
};

/** The pause after a game is over. */
export const afterGameEnd = (step: Step): void => {
  const { room, now } = step;
  const { phase, ticketsOn } = room.session!;
  if (phase !== 'gigaVote') {
    startNextGame(step);
    return;
  }
  if (!ticketsOn) {
    // A bot has taken a seat since the game ended: nobody holds a ticket to play for.
    resolveGigaVote(step);
    return;
  }
  room.phase = 'gigaVote';
  room.votes = {};
  room.deadline = { kind: 'vote', at: now + T.gigaVote };
  pushEvent(room, { k: 'gigaVote' });
};

/** Whoever has not voted does not want a standoff. */
export const resolveGigaVote = (step: Step): void => {
  const { room } = step;
  const votes = room.seats
    .filter(isHuman)
    .map(({ uid }) =>
      Object.hasOwn(room.votes, uid) ? room.votes[uid]! : { choice: 'end' as const },
    );
  const session = sessionGigaVote(room.session!, votes);
  room.session = session;
  bankTickets(room);
  pushEvent(room, { k: 'gigaResolved', giga: session.isGiga, target: session.target });
  if (session.phase === 'playing') startRound(step);
  else startNextGame(step);
};
