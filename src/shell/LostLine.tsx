import { useLostSince } from '../core/line/line';
import { clockTime } from '../core/ui/clockTime';
import styles from './LostLine.module.css';

/** Says that the page shows what it last knew. */
export function LostLine() {
  const since = useLostSince();
  return (
    <p class={styles.strip} role="status">
      {since && <span>No connection · last seen at {clockTime(since)}</span>}
    </p>
  );
}
