/*
 * Frames a figure in a titled card, whose accessible name is the label or, without one, the title.
 */
import type { ComponentChildren } from 'preact';
import styles from './FigureCard.module.css';

interface Props {
  title: string;
  /** For when the title alone isn't clear. */
  label?: string;
  children: ComponentChildren;
}

export function FigureCard({ title, label = title, children }: Props) {
  return (
    <section class={`card ${styles.card}`} aria-label={label}>
      <h3>{title}</h3>
      {children}
    </section>
  );
}
