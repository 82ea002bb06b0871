import { makeRng } from '../random';
import { isActive } from '../roomSeats';
import { legalMoves } from '../round';
import { carries } from '../tiles';
import type { ChainTile, LegalMove, Rng, RoomState, RoundState, SeatIndex } from '../types';

/** What remarks are made of. */

/** Without a round every seat is on its own. */
export const sideOf = (room: RoomState, seat: SeatIndex): number =>
  room.round?.teamOf[seat] ?? seat;

export const seatsOf = (room: RoomState, side: number): SeatIndex[] =>
  [...room.seats.keys()].filter(seat => sideOf(room, seat) === side);

export const seatsAgainst = (room: RoomState, side: number): SeatIndex[] =>
  [...room.seats.keys()].filter(seat => sideOf(room, seat) !== side);

export const botsAmong = (room: RoomState, seats: readonly SeatIndex[]): SeatIndex[] =>
  seats.filter(seat => room.seats[seat]!.bot);

export const activeAmong = (room: RoomState, seats: readonly SeatIndex[]): SeatIndex | undefined =>
  seats.find(seat => isActive(room.seats[seat]));

export const partnerOf = ({ teamOf }: RoundState, seat: SeatIndex): SeatIndex | undefined => {
  const partner = teamOf.findIndex((side, other) => other !== seat && side === teamOf[seat]);
  return partner < 0 ? undefined : partner;
};

/** What a seat could have played instead. */
export const otherMoves = (
  before: RoundState,
  seat: SeatIndex,
  { tile, end }: LegalMove,
): LegalMove[] => legalMoves(before, seat).filter(move => move.tile !== tile || move.end !== end);

/** Numbers on which a seat passed this round: it had none of them then. */
export const passedNumbers = ({ history }: RoundState, seat: SeatIndex): Set<number> =>
  new Set(
    history
      .flatMap(entry => (entry.k === 'pass' && entry.seat === seat ? entry.ends : []))
      .filter(end => end !== null),
  );

/** Seven tiles carry each number: with all of them on the chain it is dead. */
export const chainCount = (chain: readonly ChainTile[], number: number): number =>
  chain.filter(({ t }) => carries(t, number)).length;

/** The number that the events of the current command carry. */
export const commandNumber = (room: RoomState): number => room.seq + 1;

/** Gives each choice its own random draws, the same wherever the referee runs. */
export const seededBy = (...parts: number[]): Rng =>
  makeRng(parts.reduce((sum, part) => sum + part, 0) >>> 0);
