import type { Stop } from '../../domain/base/dbAdapter';
import { onReconnect } from './line';
import { isUnanswered, NO_ANSWER, READ_TIMEOUT_MS } from './noAnswer';
import { withDeadline } from './withDeadline';

/**
 * Most readers leave out what they can't get, so that the rest still shows. This is how a screen learns that
 * something was lost while it was loading, and when to read it again.
 */

/** A missing file is tried again after this time, as nothing says when it is there again. */
const FILE_AGAIN_MS = 5000;

let lost = 0;
/** Reads that nobody waits for any more, though their answers may still come. */
const late = new Set<Promise<unknown>>();
const waiting = new Set<() => void>();
let again: ReturnType<typeof setTimeout> | undefined;

const tellWaiting = (): void => {
  for (const goOn of [...waiting]) goOn();
};

/** How many reads have been lost until now. */
export const lostReads = (): number => lost;

/** A file that didn't arrive counts as a lost read, too. */
export const noteLostFile = (): void => {
  lost += 1;
  clearTimeout(again);
  again = setTimeout(tellWaiting, FILE_AGAIN_MS);
};

/** On a slow line, nothing is read again until all late answers have come. */
const expectLate = (answer: Promise<unknown>): void => {
  late.add(answer);
  answer.then(
    () => {
      late.delete(answer);
      if (!late.size) tellWaiting();
    },
    () => late.delete(answer),
  );
};

/** The answer, or a failure if it takes too long. */
export const inTime = async <T>(answer: Promise<T>): Promise<T> => {
  try {
    return await withDeadline(answer, READ_TIMEOUT_MS, NO_ANSWER);
  } catch (error) {
    if (isUnanswered(error)) {
      lost += 1;
      expectLate(answer);
    }
    throw error;
  }
};

/** Calls the listener when lost reads can be repeated: the line is back, or late answers have come after all. */
export const onRecovery = (listener: () => void): Stop => {
  const stop = onReconnect(listener);
  waiting.add(listener);
  return () => {
    stop();
    waiting.delete(listener);
  };
};
