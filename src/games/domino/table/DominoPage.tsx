import { useEffect, useRef } from 'preact/hooks';
import { useFillsScreen } from '../../../core/page/fillsScreen';
import { Portal } from '../../../core/ui/Portal';
import { Skeleton } from '../../../core/ui/Skeleton';
import { useRootMark } from '../../../core/ui/useRootMark';
import type { GameProps } from '../../gameHost';
import './DominoPage.css';
import styles from './DominoPage.module.css';
import { NOTES, useDominoGame } from './useDominoGame';

export { NOTES };

const LOADING_HEIGHT = 160;

/** While the game covers the page, keyboards and screen readers can't get behind it. */
const coverPage = (screen: HTMLElement): (() => void) => {
  const behind = [...document.body.children].filter(
    (part): part is HTMLElement =>
      // News lies over the game and stays in reach.
      part instanceof HTMLElement && !part.contains(screen) && part.dataset.floats !== 'top',
  );
  for (const part of behind) part.inert = true;
  screen.focus({ preventScroll: true });
  return () => {
    for (const part of behind) part.inert = false;
  };
};

/** The dominoes over the whole screen. */
export default function DominoPage({ host, route }: GameProps) {
  const page = useRef<HTMLElement>(null);
  const stage = useRef<HTMLDivElement>(null);
  useFillsScreen();
  useRootMark('still', 'game');
  useEffect(() => coverPage(page.current!), []);
  const { state, note, clearNote } = useDominoGame(stage, host, route);

  return (
    <Portal>
      <main ref={page} class="domino-full" tabIndex={-1} aria-label={host.game.title}>
        {state === 'loading' && (
          <div class={styles.loading}>
            <Skeleton blocks={[LOADING_HEIGHT]} label={`Loading ${host.game.title}`} />
          </div>
        )}
        <div ref={stage} class={styles.stage} />
        {state === 'failed' && (
          <div class={`card ${styles.failed}`} role="alert">
            <p>The game could not start. Check your connection and open it again.</p>
            <button type="button" class="btn primary" onClick={host.leave}>
              Back to Games
            </button>
          </div>
        )}
        {note && (
          <div class={`card ${styles.note}`} role="status">
            <p>{NOTES[note]}</p>
            <button type="button" class="btn" onClick={clearNote}>
              OK
            </button>
          </div>
        )}
      </main>
    </Portal>
  );
}
