import type { ComponentChildren } from 'preact';
import styles from './prompt.module.css';

interface Props {
  /** Names the region. */
  label: string;
  text: ComponentChildren;
  /** What went wrong at the last attempt. */
  message?: string;
  /** The two things to do about it. */
  children: ComponentChildren;
}

/** A line and two buttons above the bottom bar. */
export function Prompt({ label, text, message, children }: Props) {
  return (
    <section class={styles.prompt} aria-label={label}>
      <p>{text}</p>
      <div class={styles.buttons}>{children}</div>
      <p class={styles.message} role="status">
        {message}
      </p>
    </section>
  );
}
