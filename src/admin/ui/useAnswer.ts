import { useEffect, useState } from 'preact/hooks';
import { unlessFull } from '../../domain/base/fullDisk';

/** What became of the last thing that somebody did. */
export interface Answer {
  text: string;
  tone: 'good' | 'bad' | 'busy' | 'open';
}

/** Good news disappears by itself; a failure stays until the next thing is done. */
const GOOD_NEWS_MS = 4000;

/** With `stays`, good news also stays until the next thing is done. */
export const useAnswer = ({ stays = false } = {}) => {
  const [answer, setAnswer] = useState<Answer | null>(null);
  useEffect(() => {
    if (stays || answer?.tone !== 'good') return;
    const timer = setTimeout(() => setAnswer(null), GOOD_NEWS_MS);
    return () => clearTimeout(timer);
  }, [answer]);
  /** `failure` is what was thrown. */
  const say = (text: string, tone: Answer['tone'] = 'good', failure?: unknown): void =>
    setAnswer(text ? { text: unlessFull(failure, text), tone } : null);
  return [answer, say] as const;
};

export type Say = ReturnType<typeof useAnswer>[1];
