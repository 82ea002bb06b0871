import { unlessFull } from '../../src/domain/base/fullDisk';
import { MINUTE_MS } from '../../src/domain/base/time';
import type { GameClock } from '../base/clock';

/** Scores change on whole ten seconds, and the names follow five seconds later. */
const TICK_MS = 5_000;
const QUIET_TICK_MS = MINUTE_MS;
const SHORTEST_WAIT_MS = 50;

/** Calls `step` on each tick of the game's clock, one call after the other. Answers how to stop. */
export const startSchedule = (
  clock: GameClock,
  isBusy: () => boolean,
  step: () => Promise<void>,
): (() => void) => {
  if (clock.speed === 0) return () => {};
  let timer: NodeJS.Timeout;
  const wait = (): void => {
    const tick = isBusy() ? TICK_MS : QUIET_TICK_MS;
    const left = (tick - (clock.now() % tick)) / clock.speed;
    timer = setTimeout(run, Math.max(SHORTEST_WAIT_MS, left + 1));
  };
  let stopped = false;
  const run = async (): Promise<void> => {
    await step().catch(error =>
      console.error('A step of the season failed:', unlessFull(error, error)),
    );
    if (!stopped) wait();
  };
  wait();
  return () => {
    stopped = true;
    clearTimeout(timer);
  };
};
