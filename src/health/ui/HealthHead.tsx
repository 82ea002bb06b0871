import type { ComponentChildren } from 'preact';
import styles from './HealthHead.module.css';

interface Props {
  title: string;
  /** What the page answers. */
  text: string;
  /** Buttons. They lie below the bell, which has the corner beside the title. */
  children?: ComponentChildren;
}

export function HealthHead({ title, text, children }: Props) {
  return (
    <>
      <header class={`page-head ${styles.head}`}>
        <h1>{title}</h1>
      </header>
      <div class={styles.about}>
        <p class="small muted">{text}</p>
        {children && <div>{children}</div>}
      </div>
    </>
  );
}

interface RefreshProps {
  isReading: boolean;
  /** Stands on the button meanwhile. */
  busy: string;
  onRefresh(): void;
}

export function RefreshButton({ isReading, busy, onRefresh }: RefreshProps) {
  return (
    <button type="button" class="btn small" disabled={isReading} onClick={onRefresh}>
      {isReading ? busy : 'Refresh'}
    </button>
  );
}
