import { closeRoom, resolveGigaVote, scheduleTurn } from './roomFlow';
import { isHuman, pushEvent, takeOver } from './roomSeats';
import { drawTickets } from './tickets';
import { T } from './timings';
import type { SeatIndex, Step } from './types';

/** The others decide whether to play on when somebody is gone for good; with nobody left the table closes. */
export const openDropVote = ({ room, now }: Step, seat: SeatIndex): void => {
  // Somebody who waits for their seat at the next deal is still there.
  if (!room.seats.some(player => (isHuman(player) || player.rejoinReady) && player.connected)) {
    closeRoom(room, 'everyone_left');
    return;
  }
  room.dropVote = { seat, at: now, deadline: now + T.dropVote, votes: {} };
  pushEvent(room, { k: 'dropVote', seat });
};

/** Only more than half of the votes end the game; otherwise a bot takes the seat. */
export const resolveDropVote = (step: Step): void => {
  const { room } = step;
  const { seat, votes } = room.dropVote!;
  room.dropVote = null;
  const cast = Object.values(votes);
  if (cast.filter(vote => vote === 'end').length * 2 > cast.length) {
    closeRoom(room, 'player_left');
    return;
  }
  takeOver(room, seat);
  drawTickets(room);
  pushEvent(room, { k: 'botTakeover', seat });
  if (room.phase === 'playing') scheduleTurn(step, 0);
  if (room.phase === 'gigaVote') {
    // The tickets have gone with the player, and with them what the others voted for.
    room.votes = {};
    resolveGigaVote(step);
  }
};
