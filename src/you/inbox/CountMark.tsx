import styles from './bell.module.css';

/** How many are new. Hidden from screen readers, as the link around it says so in its own name. */
export function CountMark({ count = 0 }: { count?: number }) {
  if (!(count > 0)) return null;
  return <b class={styles.count} data-count={count > 9 ? '9+' : count} aria-hidden="true" />;
}
