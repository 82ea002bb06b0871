import type { ComponentChildren } from 'preact';
import styles from './KeepsPlace.module.css';

interface Props {
  isReading: boolean;
  children: ComponentChildren;
}

/** Old content keeps its space while it is read again, but is hidden, so that nobody takes it for the new answer. */
export function KeepsPlace({ isReading, children }: Props) {
  return (
    <div class={styles.place} aria-busy={isReading} inert={isReading}>
      {children}
    </div>
  );
}
