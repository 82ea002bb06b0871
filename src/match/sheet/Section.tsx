import type { ComponentChildren } from 'preact';
import styles from './Section.module.css';

interface Props {
  title: string;
  /** For when the title alone isn't clear. */
  label?: string;
  children: ComponentChildren;
}

export function Section({ title, label = title, children }: Props) {
  return (
    <section class={styles.section} aria-label={label}>
      <h3>{title}</h3>
      {children}
    </section>
  );
}
