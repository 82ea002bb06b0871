/** When a finger or a wheel was last on the page. Listening for it holds nothing up. */

const TOUCHES = ['pointerdown', 'touchmove', 'touchend', 'wheel'] as const;

let touchedAt = Number.NEGATIVE_INFINITY;

const note = (): void => {
  touchedAt = performance.now();
};
for (const touch of TOUCHES) {
  globalThis.addEventListener?.(touch, note, { capture: true, passive: true });
}

/** For how long nobody has touched the page, in ms. A finger that rests on it still does. */
export const untouchedMs = (): number => {
  if (document.documentElement.matches(':active')) note();
  return performance.now() - touchedAt;
};
