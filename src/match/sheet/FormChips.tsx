import type { FormEntry } from '../../domain/match/teamForm';
import styles from './FormChips.module.css';

export const opponentOf = ({ opp, home }: FormEntry): string => `${opp} (${home ? 'H' : 'A'})`;

/** The latest results as letters, the oldest first. */
export function FormChips({ form }: { form: readonly FormEntry[] }) {
  return (
    <span class={styles.chips}>
      {[...form].reverse().map(entry => (
        <span
          key={entry.date}
          data-result={entry.result}
          title={`${entry.gf}–${entry.ga} vs ${opponentOf(entry)}`}
        >
          {entry.result}
        </span>
      ))}
    </span>
  );
}
