import type { ComponentChildren } from 'preact';
import styles from './HealthHead.module.css';

interface Props {
  title: string;
  /** The question that the page answers. */
  text: string;
  /** Buttons, beside the title. */
  children?: ComponentChildren;
}

export function HealthHead({ title, text, children }: Props) {
  return (
    <header class="page-head">
      <h1>{title}</h1>
      {children && <div class={styles.buttons}>{children}</div>}
      <p>{text}</p>
    </header>
  );
}

interface RefreshProps {
  isReading: boolean;
  /** The button's text while it is reading. */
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
