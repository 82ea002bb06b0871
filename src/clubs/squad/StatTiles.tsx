import { FactList } from './FactList';
import type { StatTile } from './fantasyStats';
import styles from './StatTiles.module.css';

/** Figures with their names, each in a tile. */
export const StatTiles = ({ tiles }: { tiles: readonly StatTile[] }) => (
  <FactList class={styles.tiles} facts={tiles} />
);
