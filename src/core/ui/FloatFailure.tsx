import { Float } from './Float';
import styles from './FloatFailure.module.css';

/** Why something failed that may be out of sight by now: it can be read wherever the page is scrolled to. */
export function FloatFailure({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Float at="foot">
      <p class={styles.failure} role="alert">
        {text}
      </p>
    </Float>
  );
}
