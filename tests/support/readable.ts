import type { Locator } from 'playwright-core';
import { expect } from 'vitest';

/** Less of its colour can't be read. */
const LEAST_INK = 0.6;

/** Runs in the page. */
const isReadable = (element: Element, leastInk: number): boolean => {
  const words = document.createRange();
  words.selectNodeContents(element);
  const { left, right, top, bottom, width, height } = words.getBoundingClientRect();
  if (!width || !height || top < 0 || left < 0 || bottom > innerHeight || right > innerWidth) {
    return false;
  }
  if (!element.checkVisibility({ visibilityProperty: true })) return false;
  const [, alpha = 1] = getComputedStyle(element).color.match(/(?:^rgba.*,|\/) *([\d.]+)\)$/) ?? [];
  let ink = Number(alpha);
  for (let one: Element | null = element; one; one = one.parentElement) {
    ink *= Number(getComputedStyle(one).opacity);
  }
  if (ink < leastInk) return false;
  // Beside a round mark in its corner, something else may be seen: each line and each mark counts by itself.
  return [...words.getClientRects()].every(box =>
    [0.1, 0.5, 0.9].every(part => {
      const seen = document.elementFromPoint(box.left + part * box.width, box.top + box.height / 2);
      return seen !== null && (element.contains(seen) || seen.contains(element));
    }),
  );
};

/** Waits until people can read it: all of it in the window, in its colour, and under nothing. */
export const untilRead = (words: Locator, timeout = 20_000): Promise<void> =>
  expect
    .poll(() => words.evaluate(isReadable, LEAST_INK, { timeout }), {
      message: `${words} can be read`,
      timeout,
    })
    .toBe(true);
