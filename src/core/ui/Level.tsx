import type { ComponentChildren } from 'preact';
import styles from './Level.module.css';

/** How well something is. "none" is neither good nor bad: not measured, not connected, or not now. */
export type Level = 'ok' | 'warn' | 'bad' | 'none';

const MARKS: Readonly<Record<Level, string>> = { ok: '✓', warn: '•', bad: '✗', none: '–' };

/** Only the mark, for places where the words already say it. */
export function LevelMark({ level }: { level: Level }) {
  return (
    <i class={styles.mark} data-level={level} aria-hidden="true">
      {MARKS[level]}
    </i>
  );
}

interface Props {
  level: Level;
  /** The word or figure that says it. */
  children: ComponentChildren;
}

/** The one way to show a level: a mark with its own shape, a word, a colour. */
export function LevelWord({ level, children }: Props) {
  return (
    <span class={styles.level} data-level={level}>
      <LevelMark level={level} />
      {children}
    </span>
  );
}
