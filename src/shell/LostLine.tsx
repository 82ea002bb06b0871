import { useLine } from '../core/line/line';
import { clockTime } from '../core/ui/clockTime';
import { Float } from '../core/ui/Float';
import styles from './LostLine.module.css';

const WORDS = { slow: 'Slow connection', lost: 'No connection' } as const;

/** Says when answers are late or don't come at all, and how old the page's content is. */
export function LostLine() {
  const { trouble, since } = useLine();
  return (
    <Float at="top">
      <p class={styles.strip} role="status">
        {trouble && (
          <span>
            {WORDS[trouble]}
            {since && ` · last seen at ${clockTime(since)}`}
          </span>
        )}
      </p>
    </Float>
  );
}
