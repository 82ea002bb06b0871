import { useEffect, useState } from 'preact/hooks';
import { Dialog } from './Dialog';
import styles from './useUnsaved.module.css';

const LEAVING = { title: 'Leave without saving?', yes: 'Leave' };

/** For a screen with work that takes more than a few taps to do again: before it is lost, the person is asked. */
export const useUnsaved = (hasWork: boolean, drop: () => void) => {
  const [asked, ask] = useState<(typeof LEAVING & { act(): void }) | null>(null);
  // Phones reload a page that is pulled down, so the browser has to ask as well.
  useEffect(() => {
    if (!hasWork) return;
    const stay = (event: Event): void => event.preventDefault();
    addEventListener('beforeunload', stay);
    return () => removeEventListener('beforeunload', stay);
  }, [hasWork]);

  /** Does it at once if nothing would be lost, and otherwise asks first. */
  const unlessLost = (act: () => void, question = LEAVING): void =>
    hasWork ? ask({ ...question, act }) : act();

  return {
    unlessLost,
    /** For `useBackCloses`. */
    onLink: hasWork
      ? (follow: () => void): void =>
          unlessLost(() => {
            drop();
            follow();
          })
      : null,
    /** To be shown with the screen. */
    question: asked && (
      <Dialog title={asked.title} onClose={() => ask(null)}>
        <p>Your changes would be lost.</p>
        <div class={styles.answers}>
          <button
            type="button"
            class="btn danger"
            onClick={() => {
              ask(null);
              asked.act();
            }}
          >
            {asked.yes}
          </button>
          <button type="button" class="btn primary" onClick={() => ask(null)}>
            Keep editing
          </button>
        </div>
      </Dialog>
    ),
  };
};
