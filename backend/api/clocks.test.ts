import { expect, test } from 'vitest';
import { createTries } from '../base/tries';
import { createRateLimit } from './rateLimit';

test('a clock that went ahead and comes back keeps nobody waiting', () => {
  const DAY = 86_400_000;
  let now = 3 * DAY;
  const tries = createTries(() => now);
  const isAllowed = createRateLimit(1, 60_000, () => now);
  for (let n = 0; n < 10; n++) tries.begin('Mia', 'phone');
  expect([isAllowed('phone'), isAllowed('phone')]).toEqual([true, false]);
  expect(tries.lockedFor('Mia', 'phone')).toBe(10);
  now -= 2 * DAY;
  expect(tries.lockedFor('Mia', 'phone')).toBe(0);
  expect(isAllowed('phone')).toBe(true);
});
