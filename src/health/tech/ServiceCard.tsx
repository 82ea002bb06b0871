import { ThinBar } from '../../core/ui/ThinBar';
import { HealthCard } from '../ui/HealthCard';
import styles from './AdminTech.module.css';
import { levelOfTech, TECH_LEVEL_WORDS, type TechCard, type TechRow } from './techCards';

/** One outside service: how much of its free plan is used. */
export function ServiceCard({ card }: { card: TechCard }) {
  const { title, level, manual, error, rows, advice, note, setup } = card;
  return (
    <HealthCard
      title={title}
      level={levelOfTech(level)}
      word={manual ? 'Check by hand' : TECH_LEVEL_WORDS[level]}
    >
      {error && <p class="muted">{error}</p>}
      {rows.length > 0 && (
        <ul class={styles.rows}>
          {rows.map((row, place) => (
            <UsageRow key={place} row={row} />
          ))}
        </ul>
      )}
      {advice && (
        <p class={styles.advice}>
          <b>What to do:</b> {advice}
        </p>
      )}
      {note && <p class="muted">{note}</p>}
      {setup.length > 0 && (
        <details class={styles.setup}>
          <summary>
            {manual ? 'How to check' : 'Setup steps (one time, never paste keys in chat)'}
          </summary>
          <ol>
            {setup.map(step => (
              <li key={step}>{step}</li>
            ))}
          </ol>
        </details>
      )}
    </HealthCard>
  );
}

function UsageRow({ row: { label, value, level, percent } }: { row: TechRow }) {
  return (
    <li>
      <span class="muted">{label}</span>
      <b>{value}</b>
      {percent !== undefined && level && (
        <ThinBar percent={Math.max(1, percent)} level={levelOfTech(level)} />
      )}
    </li>
  );
}
