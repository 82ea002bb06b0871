import { isActive } from '../roomSeats';
import { applyAction, legalMoves } from '../round';
import type { LegalMove, RoomState, RoundResult, RoundState, SeatIndex } from '../types';
import { botSay } from './botSay';
import { BANTER } from './counts';
import {
  activeAmong,
  botsAmong,
  commandNumber,
  otherMoves,
  seatsOf,
  seededBy,
  sideOf,
} from './tableFacts';

/** A gift is a play that lets an opponent win the round, when another play would have stopped them. */

/** How often a bot partner speaks up, rather than the opponents who gained by it. */
const PARTNER_CHANCE = { '': 0, f: 0.4, s: 0.5, x: 0.65 } as const;

/** Whether this move would have left the next player without one. */
const wouldStop = (
  before: RoundState,
  mover: SeatIndex,
  { tile, end }: LegalMove,
  next: SeatIndex,
): boolean => {
  const answer = applyAction(before, mover, { type: 'play', tile, end }, false);
  return (
    answer.ok &&
    answer.state.status === 'playing' &&
    answer.state.turn === next &&
    !legalMoves(answer.state, next).length
  );
};

/** Remembers a play that lets the next opponent go out. A play that ends the round changes nothing. */
export const noteGift = (
  room: RoomState,
  before: RoundState,
  mover: SeatIndex,
  move: LegalMove,
): void => {
  const { round, botMem } = room;
  if (round?.status !== 'playing') return;
  botMem.gift = null;
  const { turn: to, hands, teamOf, history } = round;
  const canGoOut = hands[to]!.length === 1 && legalMoves(round, to).length > 0;
  if (teamOf[to] === teamOf[mover] || !canGoOut) return;

  if (otherMoves(before, mover, move).some(other => wouldStop(before, mover, other, to))) {
    botMem.gift = { seat: mover, to, n: history.length };
  }
};

const giverOf = ({ round, botMem }: RoomState, result: RoundResult): SeatIndex | undefined => {
  const { history, teamOf } = round!;
  const { gift } = botMem;
  const justBefore = gift?.to === result.winner && gift?.n === history.length - 1;
  const giver =
    result.type === 'blocked'
      ? history.findLast(entry => entry.k === 'play')?.seat
      : justBefore
        ? gift?.seat
        : undefined;
  return giver !== undefined && teamOf[giver] !== result.side ? giver : undefined;
};

/** A person's gift: their own partner complains, or one of those who won by it says thanks. */
const talkOfPersonsGift = (
  room: RoomState,
  now: number,
  giver: SeatIndex,
  winners: number,
): boolean => {
  const tier = BANTER[room.cfg.banter];
  const partners = botsAmong(room, seatsOf(room, sideOf(room, giver)));
  const opponents = botsAmong(room, seatsOf(room, winners));
  const tilesSeen = room.round!.history.reduce(
    (sum, entry) => sum + ('tile' in entry ? entry.tile : 0),
    0,
  );
  const rng = seededBy(commandNumber(room) * 9973, (giver + 1) * 211, tilesSeen * 53);
  const complains = partners.length > 0 && (!opponents.length || rng() < PARTNER_CHANCE[tier]);
  return complains
    ? botSay(room, now, 'partner', giver, { force: 1, from: partners })
    : botSay(room, now, 'gift', giver, { force: 1, from: opponents });
};

export const giftTalk = (room: RoomState, now: number, result: RoundResult): boolean => {
  const { side } = result;
  if (result.tie || side === null) return false;
  const giver = giverOf(room, result);
  room.botMem.gift = null;
  if (giver === undefined) return false;
  if (isActive(room.seats[giver])) return talkOfPersonsGift(room, now, giver, side);

  // a bot owns up to a person, first of all to one who won by it
  const listener =
    activeAmong(room, seatsOf(room, side)) ?? activeAmong(room, seatsOf(room, sideOf(room, giver)));
  if (listener === undefined) return false;
  return botSay(room, now, 'giftBot', listener, { force: 1, from: [giver] });
};
