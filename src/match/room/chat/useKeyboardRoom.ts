import type { RefObject } from 'preact';
import { useEffect } from 'preact/hooks';

/** What takes less of the screen is a browser's own bar. */
const LEAST_KEYBOARD = 140;

/**
 * Tells the styles of an element how much of the screen a phone's keyboard covers, as `--keyboard`, and
 * brings the element into what is left.
 */
export const useKeyboardRoom = (panel: RefObject<HTMLElement | null>, isShown: boolean): void => {
  useEffect(() => {
    const view = globalThis.visualViewport;
    const element = panel.current;
    if (!isShown || !element) return;
    const bringIn = (): void => {
      const head = Number.parseFloat(getComputedStyle(element).getPropertyValue('--room-head'));
      scrollBy(0, element.getBoundingClientRect().top - (head || 0));
    };
    const measure = (): void => {
      const covered = view ? innerHeight - view.height * view.scale : 0;
      const keyboard = covered > LEAST_KEYBOARD ? `${Math.round(covered)}px` : '';
      if (element.style.getPropertyValue('--keyboard') === keyboard) return;
      element.style.setProperty('--keyboard', keyboard);
      bringIn();
    };
    bringIn();
    measure();
    view?.addEventListener('resize', measure);
    return () => view?.removeEventListener('resize', measure);
  }, [isShown]);
};
