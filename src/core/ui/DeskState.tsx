import styles from './DeskState.module.css';

/** An empty desk is finished work. */
export function AllDone({ text }: { text: string }) {
  return (
    <p class={styles.done}>
      <i aria-hidden="true">✓</i>
      {text}
    </p>
  );
}
