import { Notice } from '../../core/ui/Notice';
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

/** A failed one never looks like it. */
export function LoadFailed({ text, onRetry }: { text: string; onRetry(): void }) {
  return (
    <div class={styles.failed}>
      <Notice failed title={text}>
        <button type="button" class="btn primary" onClick={onRetry}>
          Try again
        </button>
      </Notice>
    </div>
  );
}
