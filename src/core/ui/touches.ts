/** When a finger or a wheel was last on the page. The listeners don't hold anything up. */

const TOUCHES = ['pointerdown', 'touchmove', 'touchend', 'wheel'] as const;

let touchedAt = Number.NEGATIVE_INFINITY;

const note = (): void => {
  touchedAt = performance.now();
};
for (const touch of TOUCHES) {
  globalThis.addEventListener?.(touch, note, { capture: true, passive: true });
}

/** For how long nobody has touched the page, in ms. A finger that stays on the page still counts as touching it. */
export const untouchedMs = (): number => {
  if (document.documentElement.matches(':active')) note();
  return performance.now() - touchedAt;
};
