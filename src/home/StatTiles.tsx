import type { UserRecord } from '../domain/people/user';
import { totalPoints } from '../domain/picks/points';
import styles from './StatTiles.module.css';

const joinedOn = (joinedAt: number | undefined): string =>
  joinedAt
    ? new Date(joinedAt).toLocaleDateString('en-US', {
        month: 'short',
        day: 'numeric',
        year: 'numeric',
      })
    : '—';

/** How the person stands: the points large, the rest beside them. */
export function StatTiles({ user }: { user: UserRecord }) {
  const tiles = [
    ['Prediction points', totalPoints(user).pts, 'PP for short: what right picks earn'],
    ['Loyalty points', user.loyaltyPoints ?? 0, 'A welcome gift, apart from PP'],
    ['Predictions made', Object.keys(user.predictions ?? {}).length],
    ['Member since', joinedOn(user.joinedAt)],
  ] as const;
  return (
    <dl class={`card ${styles.tiles}`}>
      {tiles.map(([label, value, meaning]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd class="numbers">{value}</dd>
          {meaning && <dd class={styles.meaning}>{meaning}</dd>}
        </div>
      ))}
    </dl>
  );
}
