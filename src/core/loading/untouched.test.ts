// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { untouchedFor } from './untouched';

test('each touch restarts the wait, up to a limit', async () => {
  vi.useFakeTimers();
  const start = Date.now();
  const waits: Record<string, number> = {};
  const note = (name: string, wait: Promise<void>) =>
    void wait.then(() => {
      waits[name] = Date.now() - start;
    });
  note('patient', untouchedFor(20, 1000));
  note('limited', untouchedFor(20, 35));
  for (let touch = 0; touch < 4; touch += 1) {
    await vi.advanceTimersByTimeAsync(15);
    window.dispatchEvent(new Event('pointerdown'));
  }
  await vi.runAllTimersAsync();
  expect(waits).toEqual({ limited: 35, patient: 80 });
  vi.useRealTimers();
});
