import styles from './DeskState.module.css';
import { Notice } from './Notice';

/** An empty desk is finished work. */
export function AllDone({ text }: { text: string }) {
  return (
    <p class={styles.done}>
      <i aria-hidden="true">✓</i>
      {text}
    </p>
  );
}

interface FailedProps {
  text: string;
  /** Left out where the page has a button for it. */
  onRetry?(): void;
}

/** A failed one never looks like it. */
export function LoadFailed({ text, onRetry }: FailedProps) {
  return (
    <div class={styles.failed}>
      <Notice failed title={text}>
        {onRetry && (
          <button type="button" class="btn primary" onClick={onRetry}>
            Retry
          </button>
        )}
      </Notice>
    </div>
  );
}
