import styles from './SplitBar.module.css';

interface Props {
  home: number;
  away: number;
  /** Two parts of equal height in the sides' fixed colours, for many rows below each other. */
  thin?: boolean;
}

/** One bar, split between the two sides. */
export function SplitBar({ home, away, thin }: Props) {
  return (
    <div class={thin ? `${styles.bar} ${styles.thin}` : styles.bar} aria-hidden="true">
      {home > 0 && <i class={styles.home} style={{ flexGrow: home }} />}
      {away > 0 && <i class={styles.away} style={{ flexGrow: away }} />}
    </div>
  );
}
