import type { ComponentChildren } from 'preact';
import type { Level } from '../../core/ui/Level';
import styles from './ApiHealth.module.css';

interface Props {
  title: string;
  level: Level;
  /** The list's class. */
  class?: string;
  /** The list's lines. */
  children: ComponentChildren;
}

/** Unfolds what only some people will want to read. */
export function Fold({ title, level, class: list = styles.pairs, children }: Props) {
  return (
    <details class={styles.fold} data-level={level}>
      <summary>{title}</summary>
      <ul class={list}>{children}</ul>
    </details>
  );
}
