import type { ComponentChildren } from 'preact';
import styles from './Level.module.css';

/** How well something is. "none" is neither well nor ill: not measured, not connected, not for now. */
export type Level = 'ok' | 'warn' | 'bad' | 'none';

const MARKS: Readonly<Record<Level, string>> = { ok: '✓', warn: '•', bad: '✗', none: '–' };

/** The mark alone, for a place whose words say the same. */
export function LevelMark({ level }: { level: Level }) {
  return (
    <i class={styles.mark} data-level={level} aria-hidden="true">
      {MARKS[level]}
    </i>
  );
}

interface Props {
  level: Level;
  /** The word or figure that tells it. */
  children: ComponentChildren;
}

/** The one way to tell a level: a mark with a shape of its own, a word, a colour. */
export function LevelWord({ level, children }: Props) {
  return (
    <span class={styles.level} data-level={level}>
      <LevelMark level={level} />
      {children}
    </span>
  );
}
