import { type Level, LevelWord } from '../../core/ui/Level';
import { type KeyLevel, keySummary, type ServerKeyRow } from '../../domain/health/keyStatus';
import { HealthCard } from '../ui/HealthCard';
import styles from './AdminTech.module.css';

const MISSING: Readonly<Record<KeyLevel, readonly [Level, string]>> = {
  needed: ['bad', 'Missing'],
  feature: ['warn', 'Missing'],
  optional: ['none', 'Missing (optional)'],
};

/** Which settings the server has, by name: no value ever leaves it. */
export function ServerKeysCard({ rows }: { rows: readonly ServerKeyRow[] }) {
  const { total, set, missingNeeded, missingFeature } = keySummary(rows);
  const [level, word] = missingNeeded.length
    ? (['bad', 'Important key missing'] as const)
    : missingFeature.length
      ? (['warn', 'Some features have no key'] as const)
      : (['ok', 'All keys set'] as const);
  const missingFirst = [...rows].sort((a, b) => Number(a.set) - Number(b.set));
  return (
    <HealthCard title="Server keys" level={level} word={word} isWide>
      <p>
        {set} of {total} are set. Only the names are shown, never a value. To add one, open the
        Variables list of the server's service in the Railway console, then wait for the server to
        restart.
      </p>
      <ul class={styles.keys}>
        {missingFirst.map(row => (
          <KeyRow key={row.name} row={row} />
        ))}
      </ul>
    </HealthCard>
  );
}

function KeyRow({ row }: { row: ServerKeyRow }) {
  const [level, word] = row.set ? (['ok', 'Set'] as const) : MISSING[row.level];
  return (
    <li>
      <code>{row.name}</code>
      <LevelWord level={level}>{word}</LevelWord>
      <span class="muted">{row.what}</span>
    </li>
  );
}
