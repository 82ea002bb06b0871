import { MINUTE_MS } from '../../../domain/base/time';
import type { ChatMessageView } from '../../../domain/rooms/roomWindow';

/** What one person said in a row, under one face and one time. */
export interface ChatRun {
  key: string;
  user: string;
  messages: ChatMessageView[];
  /** When the last of them was written, in ms. */
  ts: number;
}

/** After such a pause, the same person begins a new run. */
const PAUSE_MS = 5 * MINUTE_MS;

export const chatRuns = (messages: readonly ChatMessageView[]): ChatRun[] => {
  const runs: ChatRun[] = [];
  for (const message of messages) {
    const { key, user, ts } = message;
    const run = runs.at(-1);
    if (run?.user === user && ts - run.ts < PAUSE_MS) {
      run.messages.push(message);
      run.ts = ts;
    } else {
      runs.push({ key, user, messages: [message], ts });
    }
  }
  return runs;
};
