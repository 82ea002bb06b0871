// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as hum from '../../effects/sound/hum';
import { createCharge } from './charge';

vi.mock('../../effects/sound/hum', async importOriginal => ({
  ...(await importOriginal<typeof hum>()),
  cardZap: vi.fn(),
  startCardHum: vi.fn(),
  stopCardHum: vi.fn(),
}));

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test('a held card fills with one zap, and drains once it is let go', () => {
  const card = document.createElement('article');
  const level = () => Number(card.style.getPropertyValue('--chg'));
  const charge = createCharge(card);

  charge.hold('touch');
  vi.advanceTimersByTime(1300);
  expect(level()).toBeGreaterThan(0.45);
  expect(level()).toBeLessThan(0.6);
  vi.advanceTimersByTime(1700);
  expect(card.className).toBe('charging charge-live charge-full');
  expect(hum.cardZap).toHaveBeenCalledTimes(1);

  charge.release();
  expect(hum.stopCardHum).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(3500);
  expect(card.className).toBe('charge-live');
  vi.advanceTimersByTime(4000);
  expect([card.className, card.style.cssText]).toEqual(['', '']);

  charge.hold('mouse');
  vi.advanceTimersByTime(500);
  charge.reset();
  expect([card.className, card.style.cssText]).toEqual(['', '']);
});
