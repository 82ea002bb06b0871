import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { useHasSaveButton } from '../../core/page/fillsScreen';
import { type Level, LevelMark } from '../../core/ui/Level';
import styles from './Dock.module.css';
import type { Answer } from './useAnswer';

const LEVELS: Readonly<Record<Exclude<Answer['tone'], 'busy'>, Level>> = {
  good: 'ok',
  bad: 'bad',
  open: 'warn',
};

function Mark({ text, tone }: Answer) {
  if (tone === 'busy') return <i class={styles.busy} aria-hidden="true" />;
  // Some answers bring their own mark.
  return text.startsWith('✓') ? null : <LevelMark level={LEVELS[tone]} />;
}

interface Props {
  answer: Answer | null;
  /** The buttons for what can be done next; the first is the main one. */
  children?: ComponentChildren;
}

/** Stays in sight above the bar: what a page can do next, and what became of it. */
export function Dock({ answer, children }: Props) {
  useHasSaveButton(Boolean(children));
  const place = useRef<HTMLDivElement>(null);
  // An answer that goes leaves its room behind: a page scrolled to its end would move down under the finger.
  useEffect(() => {
    const { current: element } = place;
    const sizes = new ResizeObserver(() => {
      element!.style.minHeight = `${element!.offsetHeight}px`;
    });
    sizes.observe(element!);
    return () => sizes.disconnect();
  }, []);
  return (
    <div ref={place} class={styles.place}>
      <div class={styles.dock} data-empty={answer || children ? undefined : ''}>
        <div class={styles.fold} data-open={answer ? '' : undefined}>
          <p role="status">
            {answer && (
              <>
                <Mark {...answer} />
                <span>{answer.text}</span>
              </>
            )}
          </p>
        </div>
        {children && <div class={styles.acts}>{children}</div>}
      </div>
    </div>
  );
}
