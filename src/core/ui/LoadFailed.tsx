import type { ComponentChildren } from 'preact';
import styles from './LoadFailed.module.css';

interface Props {
  text: string;
  /** Left out if the page has its own button for it. */
  onRetry?(): void;
  /** Other ways on. */
  children?: ComponentChildren;
}

/** Shown in place of something that couldn't be read. It never looks like an empty list, and is read out at once. */
export function LoadFailed({ text, onRetry, children }: Props) {
  return (
    <div class={`notice ${styles.failed}`} role="alert">
      <span class="notice-icon" aria-hidden="true">
        📡
      </span>
      <h3>{text}</h3>
      {(onRetry || children) && (
        <div class={styles.ways}>
          {onRetry && (
            <button type="button" class="btn primary" onClick={onRetry}>
              Retry
            </button>
          )}
          {children}
        </div>
      )}
    </div>
  );
}
