import styles from './bell.module.css';

/** How many are new. What stands around it has a name of its own, which a second text would contradict. */
export function CountMark({ count = 0 }: { count?: number }) {
  if (!(count > 0)) return null;
  return <b class={styles.count} data-count={count > 9 ? '9+' : count} aria-hidden="true" />;
}
