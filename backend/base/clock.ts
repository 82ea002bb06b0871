/** The time by which the season runs. */
export interface GameClock {
  now(): number;
  /** Game seconds in a real second; with 0, time stands still until it is set. */
  speed: number;
  set(ms: number): void;
}

export const createGameClock = (startAt = Date.now(), speed = 1): GameClock => {
  let base = startAt;
  let setAt = Date.now();
  const now = (): number => base + (Date.now() - setAt) * speed;
  return {
    now,
    speed,
    set: ms => {
      if (ms < now()) throw new Error('A season only goes forward');
      base = ms;
      setAt = Date.now();
    },
  };
};

/**
 * A stored time in ms, and 0 for none. One in the future was written by a clock that was wrong, and counts as
 * none: otherwise nothing would fall due until then.
 */
export const pastTime = (stored: unknown, now: number): number => {
  const time = Number(stored) || 0;
  return time > now ? 0 : time;
};
