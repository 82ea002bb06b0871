import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import type { Favourite } from '../../domain/people/profile';
import styles from './useFlight.module.css';

const PICTURE = 'img, .letters';

/** A copy flies, as the places themselves are in boxes that would cut it off. */
const fly = (landing: HTMLElement, from: DOMRect, stage: HTMLElement): void => {
  const to = landing.getBoundingClientRect();
  const copy = landing.cloneNode(true) as HTMLElement;
  copy.classList.add(styles.flying!);
  const place = {
    left: `${to.left}px`,
    top: `${to.top}px`,
    width: `${to.width}px`,
    height: `${to.height}px`,
    '--x': `${from.left - to.left}px`,
    '--y': `${from.top - to.top}px`,
    '--grown': String(from.width / to.width),
  };
  for (const [name, value] of Object.entries(place)) copy.style.setProperty(name, value);
  landing.style.opacity = '0';
  copy.onanimationend = () => {
    copy.remove();
    landing.style.opacity = '';
  };
  stage.append(copy);
};

/** What is chosen flies from where it was tapped to its place on the card. Returns the stage's `onClickCapture`. */
export const useFlight = (
  stage: RefObject<HTMLElement | null>,
  favourites: readonly Favourite[],
): ((event: Event) => void) => {
  const tapped = useRef<DOMRect | null>(null);
  const known = useRef(new Set(favourites.map(({ id }) => id)));
  useLayoutEffect(() => {
    const added = favourites.find(({ id }) => !known.current.has(id));
    known.current = new Set(favourites.map(({ id }) => id));
    const landing =
      added &&
      stage.current?.querySelector<HTMLElement>(`[data-favourite="${added.id}"] :is(${PICTURE})`);
    if (landing && tapped.current) fly(landing, tapped.current, stage.current!);
    tapped.current = null;
  }, [favourites.length]);
  return ({ target }) => {
    const picture = (target as Element).closest('button')?.querySelector(PICTURE);
    tapped.current = picture?.getBoundingClientRect() ?? null;
  };
};
