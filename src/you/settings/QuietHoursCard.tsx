import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { unlessFull } from '../../domain/base/fullDisk';
import { type FollowQuiet, normalizeFollowQuiet } from '../../domain/people/follows';
import { Toggle } from '../notifications/Toggle';
import { timeZone } from '../timeZone';
import { Said, SettingCard } from './SettingCard';
import styles from './settings.module.css';

const NIGHT = { from: 23, to: 7 } as const;

const hourLabel = (hour: number): string => `${String(hour).padStart(2, '0')}:00`;
const HOUR_OPTIONS = Array.from({ length: 24 }, (_, hour) => hour);

const ENDS = [
  ['from', 'From'],
  ['to', 'To'],
] as const;

interface Props {
  name: string;
  services: { repo: Pick<Services['repo'], 'fetchUser' | 'patchUser'> };
}

/** The hours of the night without alerts about followed clubs. */
export function QuietHoursCard({ name, services: { repo } }: Props) {
  const stored = useLoaded<FollowQuiet | null>(
    async () => normalizeFollowQuiet((await repo.fetchUser(name))?.quiet),
    [repo, name],
  );
  const [said, say] = useState('');
  /** What was pressed last, for as long as nobody knows whether it is stored. */
  const [pressed, press] = useState<{ quiet: FollowQuiet | null } | null>(null);
  const quiet = pressed ? pressed.quiet : stored.value;
  /** `change` holds only what was touched. */
  const save = async (
    next: FollowQuiet | null,
    change: object = { quiet: next },
  ): Promise<void> => {
    const ours = { quiet: next };
    press(ours);
    say('');
    try {
      await repo.patchUser(name, { ...change });
      stored.set(next);
      say('Saved.');
    } catch (failure) {
      say(unlessFull(failure, 'Could not save. Check your connection.'));
    }
    press(latest => (latest === ours ? null : latest));
  };
  return (
    <SettingCard
      title="Quiet hours"
      text="No match notifications during these hours. They are not saved up for later. (The Notifications page has the same idea; either one holds alerts back.)"
    >
      <Toggle
        label="Mute match notifications at night"
        isOn={Boolean(quiet)}
        disabled={stored.isLoading}
        onToggle={on => save(on ? { ...NIGHT, tz: timeZone() } : null)}
      />
      {quiet && (
        <div class={styles.hours}>
          {ENDS.map(([end, label]) => (
            <label key={end} class="field">
              {label}
              <select
                class="input numbers"
                value={quiet[end]}
                onChange={({ currentTarget: { value } }) => {
                  const hour = Number(value);
                  const tz = timeZone();
                  const touched = { [`quiet/${end}`]: hour, 'quiet/tz': tz };
                  void save({ ...quiet, [end]: hour, tz }, touched);
                }}
              >
                {HOUR_OPTIONS.map(hour => (
                  <option key={hour} value={hour}>
                    {hourLabel(hour)}
                  </option>
                ))}
              </select>
            </label>
          ))}
        </div>
      )}
      {quiet?.from === quiet?.to && quiet && (
        <p>From and To are the same hour: nothing is muted.</p>
      )}
      <Said text={said} />
    </SettingCard>
  );
}
