import { totalPoints } from '../domain/points';
import type { UserRecord } from '../domain/user';
import './StatTiles.css';

const joinedOn = (joinedAt: number | undefined): string =>
  joinedAt
    ? new Date(joinedAt).toLocaleDateString('en-US', {
        month: 'short',
        day: 'numeric',
        year: 'numeric',
      })
    : '—';

export function StatTiles({ user }: { user: UserRecord }) {
  const tiles = [
    ['Prediction points', totalPoints(user).pts],
    ['Loyalty points', user.loyaltyPoints ?? 0],
    ['Predictions made', Object.keys(user.predictions ?? {}).length],
    ['Member since', joinedOn(user.joinedAt)],
  ] as const;
  return (
    <dl class="stat-tiles">
      {tiles.map(([label, value]) => (
        <div key={label} class="stat-tile">
          <dt>{label}</dt>
          <dd class="numbers">{value}</dd>
        </div>
      ))}
    </dl>
  );
}
