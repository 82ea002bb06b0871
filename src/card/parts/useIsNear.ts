import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';

/** So far outside the screen a card is dressed, in px, to be ready when it comes. */
const MARGIN = 600;
/** So many cards of a list are dressed at once; for the others the screen decides. */
const FIRST = 8;

type OnChange = (isNear: boolean) => void;
const cards = new Map<Element, OnChange>();
let observer: IntersectionObserver | undefined;

/** One observer serves every card. */
const watchNearness = (card: Element, onChange: OnChange): (() => void) => {
  observer ??= new IntersectionObserver(
    entries => {
      for (const { target, isIntersecting } of entries) cards.get(target)?.(isIntersecting);
    },
    { rootMargin: `${MARGIN}px 0px` },
  );
  cards.set(card, onChange);
  observer.observe(card);
  return () => {
    cards.delete(card);
    observer?.unobserve(card);
  };
};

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

/** Whether a card is on the screen or close to it. A card that is there from the start is so before it is painted. */
export const useIsNear = (card: RefObject<HTMLElement | null>): boolean => {
  const hasObserver = typeof IntersectionObserver !== 'undefined';
  const [isNear, setNear] = useState(() => !hasObserver || isAmongFirst());
  useLayoutEffect(() => {
    if (!hasObserver || !card.current) return;
    if (!isNear) {
      const { top, bottom } = card.current.getBoundingClientRect();
      setNear(bottom >= -MARGIN && top <= window.innerHeight + MARGIN);
    }
    return watchNearness(card.current, setNear);
  }, []);
  return isNear;
};
