import type { ComponentChildren } from 'preact';
import { type Level, LevelWord } from '../../core/ui/Level';
import { Skeleton } from '../../core/ui/Skeleton';
import styles from './HealthCard.module.css';

interface Props {
  title: string;
  /** How things are; `word` says it in the heading, as people who scroll past read nothing else. */
  level?: Level;
  word?: string;
  /** Spoken in place of the title. */
  label?: string;
  /** On a wide screen it takes the whole line. */
  isWide?: boolean;
  isLoading?: boolean;
  children: ComponentChildren;
}

export function HealthCard({ title, level = 'none', word, label, ...rest }: Props) {
  return (
    <section
      class={`card ${styles.card}`}
      data-level={level}
      data-wide={rest.isWide}
      aria-label={label ?? title}
    >
      <header>
        <h2>{title}</h2>
        {word && !rest.isLoading && <LevelWord level={level}>{word}</LevelWord>}
      </header>
      {rest.isLoading ? <Skeleton blocks={[20, 20]} /> : rest.children}
    </section>
  );
}
