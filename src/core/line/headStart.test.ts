import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { withHeadStart } from './headStart';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('an early answer serves one request, if that follows soon', async () => {
  let asked = 0;
  const { ask, askAhead } = withHeadStart(async () => ++asked);
  askAhead();
  askAhead();
  expect(await ask()).toBe(1);
  expect(await ask()).toBe(2);
  askAhead();
  vi.advanceTimersByTime(60_000);
  expect(await ask()).toBe(4);
});
