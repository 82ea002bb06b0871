import type { Turns, Worker } from './turns';

/** The frames that came from one client and wait to be read. */
interface Intake {
  add(frame: string): void;
  /** To be called when reading may go on. */
  wake(): void;
  /** Resolves when everything that had come is read. */
  finish(): Promise<void>;
}

interface Options {
  turns: Turns;
  whose: Worker['whose'];
  /** Lets nothing more come in for now, or lets it come again. */
  pause(): void;
  resume(): void;
  mayGoOn(): boolean;
  read(frame: string): void;
}

/** In characters; a client that is further ahead has to wait. */
const MOST_WAITING = 256 * 1024;
/** What the shortest frame counts: to read many small ones takes long, too. */
const FRAME_COST = 1024;

export const createIntake = ({ turns, whose, pause, resume, mayGoOn, read }: Options): Intake => {
  const waiting: string[] = [];
  let cost = 0;
  let isPaused = false;
  let finished: (() => void) | undefined;

  const reader: Worker = {
    whose,
    step: () => {
      if (!mayGoOn()) return false;
      const frame = waiting.shift();
      if (frame === undefined) {
        finished?.();
        return false;
      }
      cost -= frame.length + FRAME_COST;
      if (isPaused && cost < MOST_WAITING / 2) {
        isPaused = false;
        resume();
      }
      read(frame);
      return true;
    },
  };

  return {
    add: frame => {
      waiting.push(frame);
      cost += frame.length + FRAME_COST;
      if (!isPaused && cost > MOST_WAITING) {
        isPaused = true;
        pause();
      }
      turns.wake(reader);
    },
    wake: () => turns.wake(reader),
    finish: () =>
      new Promise(done => {
        finished = done;
        turns.wake(reader);
      }),
  };
};
