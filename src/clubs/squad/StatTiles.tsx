import { isPresent, type StatTile } from './fantasyStats';
import styles from './StatTiles.module.css';

/** Figures with their names, each in a tile. */
export function StatTiles({ tiles }: { tiles: readonly StatTile[] }) {
  return (
    <dl class={styles.tiles}>
      {tiles
        .filter(([, value]) => isPresent(value))
        .map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
    </dl>
  );
}
