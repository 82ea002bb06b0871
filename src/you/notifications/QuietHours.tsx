import { minutesToClock } from '../../domain/alerts/alertPrefs';
import type { NotificationPrefs } from '../../domain/people/user';
import { timeZone } from '../timeZone';
import styles from './notifications.module.css';
import { Toggle } from './Toggle';
import type { SavePrefs } from './useNotificationPrefs';

type Quiet = NonNullable<NotificationPrefs['quiet']>;

/** 23:00 and 07:00, in minutes after midnight. */
const NIGHT = { from: 1380, to: 420 } as const;

const minutesOr = (stored: unknown, otherwise: number): number =>
  typeof stored === 'number' ? stored : otherwise;

const minutesOf = (clock: string): number => {
  const [hours, minutes] = clock.split(':').map(Number);
  return (hours || 0) * 60 + (minutes || 0);
};

export function QuietHours({ quiet, save }: { quiet?: Quiet | null; save: SavePrefs }) {
  const isOn = quiet?.on === true;
  const from = minutesOr(quiet?.from, NIGHT.from);
  const to = minutesOr(quiet?.to, NIGHT.to);
  const change = (part: Partial<Quiet>) =>
    save({ quiet: { on: isOn, from, to, ...part, tz: timeZone() } });
  return (
    <>
      <Toggle
        label="Quiet hours"
        hint="No alerts during these hours (messages from the team still arrive)."
        isOn={isOn}
        onToggle={on => change({ on })}
      />
      {isOn && (
        <div class={styles.quiet}>
          <p>
            ⚠ Quiet hours are ON: no match alerts from {minutesToClock(from)} to{' '}
            {minutesToClock(to)}, and they are not saved up for later. Switch it Off to get goals at
            night.
          </p>
          {(
            [
              ['From', 'from', from],
              ['To', 'to', to],
            ] as const
          ).map(([label, end, minutes]) => (
            <label key={end} class="field">
              {label}
              <input
                type="time"
                class="input numbers"
                value={minutesToClock(minutes)}
                onChange={({ currentTarget: { value } }) =>
                  value && change({ [end]: minutesOf(value) })
                }
              />
            </label>
          ))}
        </div>
      )}
    </>
  );
}
