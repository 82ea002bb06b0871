import { expect, test } from 'vitest';
import { makeBanner } from '../../domain/app/appControls';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createControlStore } from './controlStore';

test('whoever changes the banner leaves alone another one that has been published since', async () => {
  const control = createControlStore(createMemoryAdapter());
  const [old, next] = [1000, 2000].map(now => makeBanner('Hello', 'info', now, 1));
  expect(await control.changeBanner(null, next!)).toBe(true);
  expect(await control.changeBanner(null, old!)).toBe(false);
  expect(await control.changeBanner(old!, null)).toBe(false);
  expect((await control.fetch()).banner).toEqual(next);
  expect(await control.changeBanner(next!, { ...next!, pinned: true, until: 0 })).toBe(true);
  expect((await control.fetch()).banner).toMatchObject({ pinned: true, until: 0 });
});
