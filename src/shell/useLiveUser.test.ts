import { expect, test } from 'vitest';
import { retryDelay } from './useLiveUser';

test('a listener that keeps failing is tried less and less often', () => {
  const delays = Array.from({ length: 7 }, (_, failures) => retryDelay(failures) / 1000);
  expect(delays).toEqual([1.5, 3, 6, 12, 24, 30, 30]);
});
