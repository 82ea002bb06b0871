import { shouldDeliver } from '../../domain/alerts/alertPrefs';
import type { NotificationPrefs } from '../../domain/people/user';
import styles from './notifications.module.css';

/** One alert of each kind, by its tag. */
const KINDS = [
  ['🟢', 'Kick-off', 'ev:0:trovalo:'],
  ['⚽', 'Goals', 'ev:0:goal:'],
  ['🟨', 'Cards', 'ev:card:0'],
  ['⏸', 'Half-time', 'ev:0:halftime:'],
  ['🏁', 'Full time', 'ev:0:fulltime:'],
  ['⏰', 'Reminders', 'rem:0'],
  ['💬', 'Rooms', 'room:0'],
  ['🎯', 'Offers', 'qp:0'],
  ['💤', 'Missed', 'miss:0'],
] as const;

/** What comes through now; what a level, a switch or a pause holds back is dimmed at once. */
export function KindsThatCome({ prefs }: { prefs: NotificationPrefs }) {
  const byDay = { ...prefs, quiet: undefined };
  return (
    <ul class={styles.kinds} aria-label="Alerts that you get">
      {KINDS.map(([icon, label, tag]) => {
        const comes = shouldDeliver(byDay, tag);
        return (
          <li key={tag} class={comes ? undefined : styles.held}>
            <span aria-hidden="true">{icon}</span> {label}
            {!comes && <span class="visually-hidden"> (off)</span>}
          </li>
        );
      })}
    </ul>
  );
}
