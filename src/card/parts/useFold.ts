import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { prefersReducedMotion } from '../../effects/lockLoader';

const FOLD_MS = 360;
const EASE = 'cubic-bezier(0.2, 0.8, 0.2, 1)';

/**
 * Whether a card takes the little room of a decided one. A card that is decided under the person's eyes has
 * its moment at full size first, then it closes up, and the next one comes to the thumb.
 */
export const useFold = (
  card: RefObject<HTMLElement | null>,
  isDecided: boolean,
  isBusy: boolean,
): boolean => {
  const isFolded = isDecided && !isBusy;
  const last = useRef({ isFolded, height: 0 });
  // What is on the page still has its old size.
  if (last.current.isFolded !== isFolded) {
    last.current = { isFolded, height: card.current?.offsetHeight ?? 0 };
  }
  useLayoutEffect(() => {
    const { height } = last.current;
    if (!isFolded || !height || prefersReducedMotion()) return;
    const heights = [height, card.current!.offsetHeight].map(px => ({ height: `${px}px` }));
    card.current!.animate(heights, { duration: FOLD_MS, easing: EASE });
  }, [isFolded]);
  return isFolded;
};
