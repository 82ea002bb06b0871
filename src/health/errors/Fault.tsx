import { useState } from 'preact/hooks';
import type { ErrorGroup } from '../../domain/health/reports';
import { timeAgo } from '../../domain/match/matchTimes';
import styles from './ErrorLog.module.css';

interface Props {
  fault: ErrorGroup;
  now: number;
}

/** One fault, its score first. */
export function Fault({ fault, now }: Props) {
  const { message, page, build, kind, ctx, note, count, users, last } = fault;
  const isBug = kind === 'bug';
  return (
    // Once may be chance; an error that comes back is a fault in the app.
    <li class={`card ${styles.fault}`} data-again={!isBug && count > 1}>
      <span class={styles.count}>
        {isBug && <i>🐞 </i>}×{count}
      </span>
      <div>
        <b>{message}</b>
        {/* The message is the first line of the person's note. */}
        {!message.endsWith(note) && <p>{note}</p>}
        <p class="small muted">
          Page: {page || '?'} · build {build || '?'} · {users} user(s) · last{' '}
          {last ? timeAgo(last, now) : '?'}
        </p>
        {ctx && <Context text={ctx} />}
      </div>
    </li>
  );
}

/** More characters than that would bury the next fault. */
const SHORT = 150;

/** Device and screen at that moment; a long account unfolds with a tap. */
function Context({ text }: { text: string }) {
  const [isOpen, setOpen] = useState(false);
  if (text.length <= SHORT) return <code>{text}</code>;
  return (
    <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
      <code>{text}</code>
    </button>
  );
}
