import type { Stop } from '../../domain/base/dbAdapter';
import { onReconnect } from './line';
import { isUnanswered, NO_ANSWER, READ_TIMEOUT_MS } from './noAnswer';
import { withDeadline } from './withDeadline';

/**
 * Most readers leave out what they can't have, so that the rest still shows. Here a screen learns all the same that
 * something was lost while it loaded, and when to ask again.
 */

/** A file that didn't come may come soon: nothing else tells when. */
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

/** What a file was needed for is as lost as the file. */
export const noteLostFile = (): void => {
  lost += 1;
  clearTimeout(again);
  again = setTimeout(tellWaiting, FILE_AGAIN_MS);
};

/** On a slow line, nobody asks again before all that was asked has come. */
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

/** What was read, or a failure where it takes too long. */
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

/** Hears when lost reads can be had: the line is there again, or late answers have come after all. */
export const onRecovery = (listener: () => void): Stop => {
  const stop = onReconnect(listener);
  waiting.add(listener);
  return () => {
    stop();
    waiting.delete(listener);
  };
};
