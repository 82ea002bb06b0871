import { useLostSince } from '../core/line';
import styles from './LostLine.module.css';

const clock = new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });

/** Says that the page shows what it last knew. */
export function LostLine() {
  const since = useLostSince();
  return (
    <p class={styles.strip} role="status">
      {since && <span>No connection · last seen at {clock.format(since)}</span>}
    </p>
  );
}
