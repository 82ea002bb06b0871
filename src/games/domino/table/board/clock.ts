/*
 * Every tenth of a second, writes the share of the turn that is left into the ring of each seat,
 * and sounds the last seconds of the player's own turn. It changes the plates in desk.nodes.seats
 * directly, so time moves on without a draw. Each tick goes through the seats first, then passes
 * the player's own time to warn, which remembers the last second it saw.
 */
import type { Deadline, SeatIndex } from '../../types';
import { DominoAudio } from '../sound/audio';
import type { TableDesk } from '../tableState';
import { turnSeat } from './turns';

/** The time left drains from the ring of whoever is to play; players hear the last seconds of their own. */

const TICK_MS = 100;
const LAST_SECONDS = 5;

/** In milliseconds; null for a turn without a limit, such as a bot's. */
const timeLeft = (deadline: Deadline | null, seat: SeatIndex, now: number): number | null =>
  deadline?.kind === 'turn' && deadline.seat === seat ? Math.max(0, deadline.at - now) : null;

export const startClock = (desk: TableDesk): void => {
  let lastWarned = 0;

  const warn = (left: number | null): void => {
    // No limit counts as endless time, which also takes 'urgent' off the plate once the turn is
    // over.
    const seconds = left === null ? Number.POSITIVE_INFINITY : Math.ceil(left / 1000);
    const plate = desk.nodes.seats.get(desk.state.mySeat);
    plate?.classList.toggle('urgent', seconds <= LAST_SECONDS);
    // Several ticks fall in one second but only the first sounds: 4300 and 4200 ms both round up
    // to 5. At 0 there is no sound.
    if (seconds !== lastWarned && seconds >= 1 && seconds <= LAST_SECONDS) {
      DominoAudio.play('tick');
    }
    lastWarned = seconds;
  };

  const tick = (): void => {
    const { room, mySeat } = desk.state;
    if (!room?.round) return;
    const turn = turnSeat(desk);
    for (const [seat, plate] of desk.nodes.seats) {
      const left = timeLeft(room.deadline, seat, desk.serverNow());
      // A turn without a limit keeps its ring full. With 30 seconds a turn, 12000 ms left gives
      // 0.4, so "40.0%".
      const share = left === null ? 1 : Math.min(1, left / (room.cfg.turnSeconds * 1000));
      const part = seat === turn ? `${(share * 100).toFixed(1)}%` : '0%';
      const ring = plate.querySelector<HTMLElement>('.dm-ring')!;
      if (ring.style.getPropertyValue('--p') !== part) ring.style.setProperty('--p', part);
    }
    warn(turn === mySeat && turn >= 0 ? timeLeft(room.deadline, mySeat, desk.serverNow()) : null);
  };

  const clock = setInterval(tick, TICK_MS);
  desk.onEnd(() => clearInterval(clock));
};
