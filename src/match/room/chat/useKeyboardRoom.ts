import type { RefObject } from 'preact';
import { useEffect } from 'preact/hooks';
import { belowHead } from '../../../core/ui/belowHead';

/** Anything that takes less of the screen is one of the browser's own bars. */
const LEAST_KEYBOARD = 140;

/**
 * Tells the styles of an element how much of the screen a phone's keyboard covers, as `--keyboard`, and
 * brings the element into what is left of it, where it stays until somebody scrolls.
 */
export const useKeyboardRoom = (panel: RefObject<HTMLElement | null>, isShown: boolean): void => {
  useEffect(() => {
    const view = globalThis.visualViewport;
    const element = panel.current;
    if (!isShown || !element) return;
    let isIn = true;
    let broughtTo = 0;
    const bringIn = (): void => {
      scrollBy(0, belowHead(element));
      broughtTo = scrollY;
    };
    const measure = (): void => {
      const covered = view ? innerHeight - view.height * view.scale : 0;
      const keyboard = covered > LEAST_KEYBOARD ? `${Math.round(covered)}px` : '';
      if (element.style.getPropertyValue('--keyboard') === keyboard) return;
      element.style.setProperty('--keyboard', keyboard);
      bringIn();
    };
    // Scrolls are reported late: by then, something may have moved the element that was just brought in.
    const onScroll = (): void => {
      isIn = scrollY === broughtTo || Math.abs(belowHead(element)) < 2;
    };
    // Somebody who comes by keyboard, or to write, gets all of it in view. A pointer's target must not move away.
    const onFocus = ({ target }: FocusEvent): void => {
      if ((target as Element).matches(':focus-visible')) bringIn();
    };
    // When something above it comes or goes, or the phone is turned, it stays where it was.
    const watcher =
      globalThis.ResizeObserver &&
      new ResizeObserver(() => {
        if (isIn) bringIn();
      });
    bringIn();
    measure();
    watcher?.observe(element.parentElement!);
    addEventListener('scroll', onScroll, { passive: true });
    element.addEventListener('focusin', onFocus);
    view?.addEventListener('resize', measure);
    return () => {
      watcher?.disconnect();
      removeEventListener('scroll', onScroll);
      element.removeEventListener('focusin', onFocus);
      view?.removeEventListener('resize', measure);
    };
  }, [isShown]);
};
