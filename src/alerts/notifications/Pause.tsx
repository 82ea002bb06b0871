import { pageNow } from '../../core/pageClock';
import { HOUR_MS } from '../../domain/time';
import styles from './notifications.module.css';
import type { SavePrefs } from './useNotificationPrefs';

const LENGTHS = [
  ['1 hour', 1],
  ['8 hours', 8],
  ['1 day', 24],
] as const;

const localTime = (ms: number): string =>
  new Date(ms).toLocaleString(undefined, { dateStyle: 'medium', timeStyle: 'short' });

export function Pause({ until, save }: { until?: number | null; save: SavePrefs }) {
  if (Number(until) > pageNow()) {
    return (
      <div class={styles.pause}>
        <p>⏸ Paused until {localTime(Number(until))}</p>
        <button type="button" class="btn small" onClick={() => save({ pausedUntil: null })}>
          Resume now
        </button>
      </div>
    );
  }
  return (
    <fieldset class={styles.pause} aria-labelledby="pause">
      <p id="pause">Pause everything for:</p>
      {LENGTHS.map(([label, hours]) => (
        <button
          key={hours}
          type="button"
          class="chip-btn"
          onClick={() => save({ pausedUntil: pageNow() + hours * HOUR_MS })}
        >
          {label}
        </button>
      ))}
    </fieldset>
  );
}
