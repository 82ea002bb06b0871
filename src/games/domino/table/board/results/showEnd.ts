import { useLayoutEffect } from 'preact/hooks';
import { endKey, overlayOf } from '../../../overlay';
import type { SessionState } from '../../../types';
import { confetti, endTally } from '../../motion/endShow';
import { DominoAudio } from '../../sound/audio';
import type { TableDesk } from '../../tableState';
import { isMySide, recordGame, recordRound } from './records';

/** When the end of a round or game is shown, and what happens once along with it. */

const AFTER_HOLD_MS = 20;
const TICKET_SOUND_SECONDS = 0.9;

const celebrateRound = (desk: TableDesk): void => {
  const { tie, side } = desk.state.room!.round!.result!;
  if (!tie) DominoAudio.play(isMySide(desk, side) ? 'round' : 'click');
  recordRound(desk);
};

const holdsTicket = ({ ticketsOn, tickets, winnerSide }: SessionState): boolean =>
  ticketsOn && winnerSide !== null && tickets[winnerSide]! > 0;

export const hasNewTicket = (session: SessionState): boolean =>
  holdsTicket(session) && (session.phase === 'matchOver' || session.phase === 'gigaVote');

const celebrateGame = (desk: TableDesk): void => {
  const { ctx, state } = desk;
  const session = state.room!.session!;
  const { phase, winnerSide: winnerTeam, scores } = session;
  const mine = isMySide(desk, winnerTeam);
  DominoAudio.play(mine ? 'win' : 'lose');
  if (mine) confetti(desk);
  if (phase !== 'gameOver' && holdsTicket(session))
    DominoAudio.play('ticket', TICKET_SOUND_SECONDS);
  recordGame(desk, mine);
  ctx.onEvent?.('game_end', {
    id: ctx.roomId || null,
    phase,
    mine,
    winnerTeam,
    scores: [...scores],
  });
};

/** First the last tile lands, and the tiles are counted on the board. Returns how long to wait, or null. */
const showEnd = (desk: TableDesk): number | null => {
  const { state } = desk;
  const room = state.room!;
  const key = endKey(room);
  if (!key || state.shownEnd === key || overlayOf(room, state.mySeat) !== room.phase) return null;
  if (room.phase === 'roundEnd') {
    const hold = state.overlayHoldUntil - Date.now();
    if (hold > 0) return hold + AFTER_HOLD_MS;
    const isCounting =
      state.tally?.key === key ? !state.tally.done : endTally(desk, room.round!.result!, key);
    if (isCounting) return null;
  }
  state.shownEnd = key;
  if (room.phase === 'roundEnd') celebrateRound(desk);
  else celebrateGame(desk);
  return 0;
};

/** Checks at every drawing whether it is time. */
export const useEndShow = (desk: TableDesk): void => {
  useLayoutEffect(() => {
    const wait = showEnd(desk);
    // In the same frame: one later, the bare table would flash up.
    if (wait === 0) desk.draw();
    else if (wait !== null) return desk.later(wait, desk.draw);
  });
};
