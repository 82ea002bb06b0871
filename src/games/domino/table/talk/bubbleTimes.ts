/** How long words take to appear, to be read and to fade. In milliseconds; `length` is in characters. */

/** Nobody waits longer than this for a line that isn't meant for them. */
const LONGEST_WAIT_MS = 9_000;
/** The pause before a bot is seen typing. */
const THREAD_PAUSE_MS = 300;

export const BIG_LIFE_MS = 2_800;
export const TYPING_LIFE_MS = 4_800;

/** Bots don't all speak in the same instant. */
export const botDelay = (seat: number, n: number): number => 600 + ((seat * 211 + n * 97) % 500);

const readingTime = (length: number): number => Math.min(6_000, 2_600 + 60 * length);

const typingTime = (length: number): number => Math.min(3_400, 1_100 + 40 * length);

export const bubbleLife = (length: number): number =>
  Math.min(12_000, 6_500 + 110 * Math.max(0, length - 20));

interface Line {
  length: number;
  delay: number;
  /** An answer in a talk with a person: the bot is seen typing it, and waits for nobody. */
  isAnswer: boolean;
  isToMe: boolean;
}

export interface Turn {
  /** When the speaker begins, and how long they are seen typing. */
  at: number;
  typing: number;
  /** When everything said so far will have been read. */
  queueEnd: number;
}

/** When a bot may speak. Null when its line would come too late to matter. */
export const turnToSpeak = (
  { length, delay, isAnswer, isToMe }: Line,
  queueEnd: number,
  now: number,
): Turn | null => {
  const at = isAnswer ? now + delay + THREAD_PAUSE_MS : Math.max(now + delay, queueEnd);
  if (at - now > LONGEST_WAIT_MS && !isToMe) return null;
  const typing = isAnswer ? typingTime(length) : 0;
  return { at, typing, queueEnd: Math.max(queueEnd, at + typing + readingTime(length)) };
};
