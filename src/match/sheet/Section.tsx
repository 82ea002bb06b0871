import type { ComponentChildren } from 'preact';
import styles from './Section.module.css';

interface Props {
  title: string;
  /** Where the title alone doesn't say it. */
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
