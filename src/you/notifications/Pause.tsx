import { pageNow } from '../../core/page/pageClock';
import { HOUR_MS } from '../../domain/base/time';
import styles from './notifications.module.css';
import type { SavePrefs } from './useNotificationPrefs';

const LENGTHS = [
  ['1 hour', 1],
  ['8 hours', 8],
  ['1 day', 24],
] as const;

const localTime = (ms: number): string =>
  new Date(ms).toLocaleString(undefined, { dateStyle: 'medium', timeStyle: 'short' });

export const isPaused = (until?: number | null): until is number => Number(until) > pageNow();

export function Paused({ until, save }: { until: number; save: SavePrefs }) {
  return (
    <div class={styles.pause}>
      <p>⏸ Paused until {localTime(until)}</p>
      <button type="button" class="btn small" onClick={() => save({ pausedUntil: null })}>
        Resume now
      </button>
    </div>
  );
}

export function PauseFor({ save }: { save: SavePrefs }) {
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
