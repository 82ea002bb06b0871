// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { graphics, refreshGraphics, reportFps, setGraphicsMode, storedDowngrade } from './graphics';

const STRONG = { memory: 16, cores: 16 };
const DAY = 24 * 3600 * 1000;

beforeEach(() => {
  localStorage.clear();
  setGraphicsMode('auto');
  refreshGraphics(STRONG);
});

test.each([
  ['a good burst between clears the first poor one', [30, 55, 30], 'high'],
  ['a middling one does not', [30, 45, 30], 'medium'],
  ['nonsense counts for nothing', [30, Number.NaN, -1], 'high'],
  ['it goes down step by step and stops at the bottom', [30, 30, 30, 30, 30, 30], 'low'],
])('%s', (_, bursts, level) => {
  for (const fps of bursts) reportFps(fps, STRONG);
  expect(graphics().preset).toBe(level);
  expect(document.documentElement.getAttribute('data-gfx')).toBe(level);
});

test('a chosen level stays, and choosing automatic again forgets the downgrade', () => {
  reportFps(30, STRONG);
  reportFps(30, STRONG);
  expect(storedDowngrade()).toBe('medium');
  setGraphicsMode('high');
  reportFps(10, STRONG);
  reportFps(10, STRONG);
  expect(graphics().preset).toBe('high');
  setGraphicsMode('auto');
  expect(refreshGraphics(STRONG).preset).toBe('high');
});

test('a downgrade holds for 30 days', () => {
  localStorage.setItem('zq_gfx_auto', JSON.stringify({ p: 'low', t: 0 }));
  expect(storedDowngrade(29 * DAY)).toBe('low');
  expect(storedDowngrade(31 * DAY)).toBeNull();
  localStorage.setItem('zq_gfx_auto', '{"p":"ultra"}');
  expect(storedDowngrade(0)).toBeNull();
});
