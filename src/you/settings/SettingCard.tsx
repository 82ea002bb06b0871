import type { ComponentChildren } from 'preact';
import styles from './settings.module.css';

interface Props {
  title?: string;
  text?: ComponentChildren;
  children?: ComponentChildren;
}

export function SettingCard({ title, text, children }: Props) {
  return (
    <section class={`card ${styles.setting}`}>
      {title && <h2>{title}</h2>}
      {text && <p>{text}</p>}
      {children}
    </section>
  );
}

/** What became of the last thing that was done here. */
export function Said({ text }: { text?: string }) {
  return (
    <p class={styles.said} role="status">
      {text}
    </p>
  );
}
