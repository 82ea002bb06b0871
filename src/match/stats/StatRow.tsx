/*
 * Compares one figure of both sides, each half bar being that side's share of the sum.
 */
import type { StatLine } from '../../domain/clubs/footballRecords';
import styles from './StatRow.module.css';
import { statValue } from './statGroups';

/** One figure as two half bars that grow from the middle. */
export function StatRow({ label, home, away }: StatLine) {
  const [h, a] = [statValue(home), statValue(away)];
  // The 1 avoids dividing 0 by 0. Shots of 10 and 7 give parts of about 0.59 and 0.41. On a tie
  // both bars are marked, but neither number.
  const total = h + a || 1;
  return (
    <div class={styles.row}>
      <b data-more={h > a || undefined}>{home}</b>
      <span>{label}</span>
      <b data-more={a > h || undefined}>{away}</b>
      <div class={styles.halves} aria-hidden="true">
        <i data-more={h >= a || undefined} style={{ '--part': h / total }} />
        <i data-more={a >= h || undefined} style={{ '--part': a / total }} />
      </div>
    </div>
  );
}
