import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import styles from './OneLine.module.css';

/** A message that takes one line until it is tapped. */
export function OneLine({ children }: { children: ComponentChildren }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <button
      type="button"
      class={styles.line}
      aria-expanded={isOpen}
      onClick={() => setOpen(!isOpen)}
    >
      {children}
    </button>
  );
}
