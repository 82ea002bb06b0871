/** Longer than the pause between two pushes of a thumb. */
const REST_MS = 160;

/** Each moving layer costs time in every frame, and nobody looks at a card's light while the list runs past. */
export const calmWhileScrolling = (root: HTMLElement = document.documentElement): void => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const rest = (): void => {
    delete root.dataset.scrolls;
  };
  const onScroll = (): void => {
    clearTimeout(timer);
    timer = setTimeout(rest, REST_MS);
    root.dataset.scrolls = '';
  };
  window.addEventListener('scroll', onScroll, { passive: true });
};
