import { isHuman, seatOf } from './roomSeats';
import { publicView } from './round';
import type { ClientView, PlayerHand, PublicRoom, RoomState, TicketBank } from './types';
import { copyPlain } from './values';

/** How many events players get; the room keeps more. */
export const EVENTS_KEEP = 10;

/** Who has voted, but not for what. */
const votersOf = (votes: object): Record<string, true> =>
  Object.fromEntries(Object.keys(votes).map(uid => [uid, true]));

/** The table without anything that only the referee may know. */
export const toPublic = (room: RoomState): PublicRoom => {
  const { botMem, bank, turnAt, ...open } = room;
  const { round, dropVote } = room;
  return copyPlain({
    ...open,
    round: round && publicView(round, null),
    votes: votersOf(room.votes),
    dropVote: dropVote && { ...dropVote, votes: votersOf(dropVote.votes) },
    events: room.events.slice(-EVENTS_KEEP),
  });
};

/** Each person's own tiles. Bots' hands stay here. */
export const privateHands = ({ seats, round }: RoomState): Record<string, PlayerHand> =>
  Object.fromEntries(
    seats.flatMap((player, seat) =>
      round && isHuman(player) ? [[player.uid, [...round.hands[seat]!]]] : [],
    ),
  );

export const clientView = (pub: PublicRoom, hand: PlayerHand | null, uid: string): ClientView => {
  const mySeat = seatOf(pub.seats, uid);
  const seat = mySeat < 0 ? null : mySeat;
  return { pub, mySeat, round: pub.round && { ...pub.round, seat, myHand: hand ?? [] }, uid };
};

/** For a host that keeps tickets from one room to the next: changes the record it is given. */
export const importBank = (room: RoomState, bank?: TicketBank | null): RoomState => {
  room.bank = copyPlain(bank ?? {});
  return room;
};
