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
  payer: Worker['payer'];
  /** Lets nothing more come in for now, or lets it come again. */
  pause(): void;
  resume(): void;
  mayGoOn(): boolean;
  /** Whether it waits for word that the client has read its answers: that comes the same way as the frames. */
  isUnread(): boolean;
  /** Characters that may wait then. */
  mostUnread(): number;
  /** For a client that asks on and on and reads nothing. */
  drop(): void;
  read(frame: string): void;
}

/** In characters; a client that is further ahead has to wait. */
const MOST_WAITING = 64 * 1024;
/** What the shortest frame counts: to read many small ones takes long, too. */
const FRAME_COST = 256;

export const createIntake = ({
  turns,
  payer,
  pause,
  resume,
  mayGoOn,
  isUnread,
  mostUnread,
  drop,
  read,
}: Options): Intake => {
  const waiting: string[] = [];
  let cost = 0;
  let isPaused = false;
  let finished: (() => void) | undefined;

  const setPaused = (isOn: boolean): void => {
    if (isOn === isPaused) return;
    isPaused = isOn;
    if (isOn) pause();
    else resume();
  };

  const reader: Worker = {
    payer,
    step: () => {
      if (!mayGoOn()) {
        if (isUnread()) setPaused(false);
        return false;
      }
      const frame = waiting.shift();
      if (frame === undefined) {
        finished?.();
        return false;
      }
      cost -= frame.length + FRAME_COST;
      if (cost < MOST_WAITING / 2) setPaused(false);
      read(frame);
      return true;
    },
  };

  return {
    add: frame => {
      waiting.push(frame);
      cost += frame.length + FRAME_COST;
      if (!isUnread()) setPaused(cost > MOST_WAITING);
      else if (cost > mostUnread()) drop();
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
