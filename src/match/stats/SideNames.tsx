import styles from './sideText.module.css';

/** Who is who in a drawing of two colours. */
export function SideNames({ home, away }: { home: string; away: string }) {
  return (
    <p class={styles.names}>
      <span class={styles.home}>{home}</span>
      <span class={styles.away}>{away}</span>
    </p>
  );
}
