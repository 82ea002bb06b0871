import styles from './RecapSkeleton.module.css';

/** The shape of the cards that are being looked for. */
export function RecapSkeleton() {
  return (
    <div role="status" aria-busy="true" aria-label="Finding recaps" class={styles.grid}>
      {[0, 1, 2].map(place => (
        <div key={place} class={`card ${styles.card}`}>
          <div class="skeleton" />
          <div class="skeleton" />
          <div class="skeleton" />
        </div>
      ))}
    </div>
  );
}
