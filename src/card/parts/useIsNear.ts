import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { liveWatcher } from '../../core/ui/liveWatcher';

/** How far outside the screen, in px, a card gets its pictures and effects, to be ready when it comes into view. */
const MARGIN = 600;
/** How many cards of a list get them at once; the others wait until they are near. */
const FIRST = 8;

let drawnTogether = 0;

const isAmongFirst = (): boolean => {
  if (!drawnTogether) {
    queueMicrotask(() => {
      drawnTogether = 0;
    });
  }
  drawnTogether += 1;
  return drawnTogether <= FIRST;
};

/** Whether a card is on the screen or close to it. A card that is there from the start knows before it is painted. */
export const useIsNear = (card: RefObject<HTMLElement | null>): boolean => {
  const [isNear, setNear] = useState(isAmongFirst);
  useLayoutEffect(() => {
    if (!isNear && card.current) {
      const { top, bottom } = card.current.getBoundingClientRect();
      setNear(bottom >= -MARGIN && top <= window.innerHeight + MARGIN);
    }
    return liveWatcher.watch(card.current, setNear, `${MARGIN}px 0px`);
  }, []);
  return isNear;
};
