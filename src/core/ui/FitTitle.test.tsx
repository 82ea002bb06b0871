// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { fitText } from './FitTitle';

const FULL_PX = 20;

/** A title in a box of 100 px; the widths are those of its words at full size. */
const titleOf = (wordWidths: number[], boxWidth = 100): HTMLElement => {
  const title = document.createElement('b');
  document.body.append(title);
  const size = () => Number.parseFloat(title.style.fontSize || String(FULL_PX)) / FULL_PX;
  const textWidth = () => {
    if (title.classList.contains('brk')) return 0;
    const wraps = title.classList.contains('wrap');
    return size() * (wraps ? Math.max(...wordWidths) : wordWidths.reduce((sum, w) => sum + w));
  };
  Object.defineProperties(title, {
    clientWidth: { get: () => boxWidth },
    scrollWidth: { get: () => Math.max(boxWidth, Math.round(textWidth())) },
  });
  vi.stubGlobal('getComputedStyle', () => ({ fontSize: title.style.fontSize || `${FULL_PX}px` }));
  return title;
};

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['a short title', [90], '', ''],
  ['one that fits at the smallest size of one line', [60, 68], '15.6px', ''],
  ['one that needs two lines', [70, 80, 10], '18px', 'wrap'],
  ['a long word among others', [180, 20], '11px', 'wrap'],
  ['a word that fits at no size', [300], '10px', 'wrap brk'],
])('%s', (_, words, fontSize, classes) => {
  const title = titleOf(words);
  // Left over from an earlier, narrower fit.
  title.className = 'wrap brk';
  title.style.fontSize = '9px';
  fitText(title);
  expect([title.style.fontSize, title.className]).toEqual([fontSize, classes]);
});

test('a title without a layout keeps the size from the style sheet', () => {
  const title = titleOf([300], 0);
  title.className = 'wrap';
  fitText(title);
  expect([title.style.fontSize, title.className]).toEqual(['', '']);
  expect(() => fitText(null)).not.toThrow();
});
