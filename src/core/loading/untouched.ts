const TOUCHES = ['pointerdown', 'keydown', 'scroll'] as const;

/**
 * For downloads that would hold up whatever the next tap needs: waits until nobody has touched the page for `ms`,
 * but no longer than `atMost`.
 */
export const untouchedFor = (ms: number, atMost: number): Promise<void> =>
  new Promise(resolve => {
    const end = (): void => {
      clearTimeout(rest);
      clearTimeout(limit);
      for (const touch of TOUCHES) removeEventListener(touch, startAnew, true);
      resolve();
    };
    let rest = setTimeout(end, ms);
    const limit = setTimeout(end, atMost);
    const startAnew = (): void => {
      clearTimeout(rest);
      rest = setTimeout(end, ms);
    };
    for (const touch of TOUCHES)
      addEventListener(touch, startAnew, { capture: true, passive: true });
  });
