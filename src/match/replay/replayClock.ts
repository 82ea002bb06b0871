/** The time of a scene that plays, stands still, or has ended. */
export interface Clock {
  /** Milliseconds from the scene's start. */
  time: number;
  playing: boolean;
}

export const SLOW_MOTION_RATE = 0.35;
/** After the whole page has been paused, the scene goes on from where it was. */
const LONGEST_STEP_MS = 80;

export const stepClock = (
  { time, playing }: Clock,
  elapsedMs: number,
  { duration, slow }: { duration: number; slow: boolean },
): Clock => {
  if (!playing) return { time, playing };
  const step = Math.min(elapsedMs, LONGEST_STEP_MS) * (slow ? SLOW_MOTION_RATE : 1);
  const next = Math.min(duration, time + step);
  return { time: next, playing: next < duration };
};
