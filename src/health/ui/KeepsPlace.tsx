import type { ComponentChildren } from 'preact';
import styles from './KeepsPlace.module.css';

interface Props {
  isReading: boolean;
  children: ComponentChildren;
}

/** What was read last keeps its place while it is read anew, but nobody takes it for the answer. */
export function KeepsPlace({ isReading, children }: Props) {
  return (
    <div class={styles.place} aria-busy={isReading} inert={isReading}>
      {children}
    </div>
  );
}
