import { useState } from 'preact/hooks';
import { askSurely } from '../../core/session/askSurely';
import { failureOf, type ServerAnswer } from '../../core/session/server';
import { isRecord } from '../../domain/base/isRecord';
import { MINUTE_MS } from '../../domain/base/time';
import { toList } from '../../domain/base/toList';
import styles from './FetchVideos.module.css';

/** Two dozen channels are read one after the other. */
const PATIENCE_MS = MINUTE_MS;

const countIn = (part: unknown): number => Number(isRecord(part) && part.videos) || 0;

/** What the server did, in words. */
const reportOf = (answer: ServerAnswer): string => {
  const { sources, clubs } = answer.body ?? {};
  const problems = toList(isRecord(sources) ? sources.errors : null);
  return `Read ${countIn(sources)} channel videos and ${countIn(clubs)} club videos.${
    problems.length ? ` Problems: ${problems.join(' · ')}` : ''
  }`;
};

/** Lets the owner have every channel read at once. */
export function FetchVideos({ onFetched }: { onFetched(): void }) {
  const [isBusy, setBusy] = useState(false);
  const [message, setMessage] = useState('');

  const fetchVideosNow = async (): Promise<void> => {
    setBusy(true);
    setMessage('');
    const answer = await askSurely('/api/fetch-videos', { method: 'POST', timeoutMs: PATIENCE_MS });
    const isDone = answer.ok && answer.body?.ok === true;
    setMessage(isDone ? reportOf(answer) : failureOf(answer));
    setBusy(false);
    if (isDone) onFetched();
  };

  return (
    <div class={styles.owner}>
      <button type="button" class="btn small" disabled={isBusy} onClick={fetchVideosNow}>
        {isBusy ? 'Fetching…' : '⬇️ Fetch videos now'}
      </button>
      <span>Admin: reads every channel right now.</span>
      {message && <p role="status">{message}</p>}
    </div>
  );
}
