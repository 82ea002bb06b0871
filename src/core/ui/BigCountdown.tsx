import { Fragment } from 'preact';
import { useEffect } from 'preact/hooks';
import { HOUR_MS } from '../../domain/base/time';
import { countdownParts } from '../../domain/match/matchTimes';
import { useNow } from '../page/useNow';
import './BigCountdown.css';

const URGENT_MS = HOUR_MS;

interface Props {
  /** Milliseconds or a date text. */
  to: number | string | null | undefined;
  label?: string;
  doneText?: string;
  onDone?(): void;
  compact?: boolean;
}

/** Days, hours, minutes and seconds until a moment. */
export function BigCountdown({ to, label = 'Kick-off in', doneText, onDone, compact }: Props) {
  const left = countdownParts(to, useNow());
  const isDone = !left;
  // Runs again for a new moment, but not for a new callback.
  useEffect(() => {
    if (isDone) onDone?.();
  }, [isDone]);

  if (!left) {
    return doneText ? (
      <div class={compact ? 'countdown-done compact' : 'countdown-done'} role="status">
        {doneText}
      </div>
    ) : null;
  }
  const { d, h, m, s } = left;
  const cells = [...(d ? [[d, 'days'] as const] : []), [h, 'hrs'], [m, 'min'], [s, 'sec']] as const;
  const classes = ['countdown', left.ms < URGENT_MS && 'urgent', compact && 'compact'];
  return (
    <div
      class={classes.filter(Boolean).join(' ')}
      role="timer"
      aria-label={`${label} ${d} days ${h} hours ${m} minutes ${s} seconds`.trim()}
    >
      {label && <div class="countdown-label">{label}</div>}
      <div class="countdown-cells" aria-hidden="true">
        {cells.map(([value, unit], place) => (
          <Fragment key={unit}>
            {place > 0 && <span class="countdown-colon">:</span>}
            <span class="countdown-cell">
              <b class="numbers">{String(value).padStart(2, '0')}</b>
              <small>{unit}</small>
            </span>
          </Fragment>
        ))}
      </div>
    </div>
  );
}
