// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { restUnderFinger } from './restUnderFinger';

const ENDLESS = Number.POSITIVE_INFINITY;

test("a finger stops the endless light of cards, and only for a tap's time", () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<article class="mcard"><i></i></article><b></b>';
  const moving = (selector: string, iterations = ENDLESS, playState = 'running') => ({
    playState,
    playbackRate: 1,
    updatePlaybackRate(rate: number) {
      this.playbackRate = rate;
    },
    effect: { target: document.querySelector(selector), getTiming: () => ({ iterations }) },
  });
  const light = moving('i');
  const others = [moving('i', 1), moving('i', ENDLESS, 'paused'), moving('b')];
  document.getAnimations = () => [light, ...others] as unknown as Animation[];
  const send = (type: string, pointerType = 'touch') =>
    document.dispatchEvent(new PointerEvent(type, { pointerType }));
  restUnderFinger();

  send('pointerdown', 'mouse');
  expect(light.playbackRate).toBe(1);

  send('pointerdown');
  expect(light.playbackRate).toBe(0);
  expect(others.map(({ playbackRate }) => playbackRate)).toEqual([1, 1, 1]);
  vi.advanceTimersByTime(200);
  send('pointerup');
  vi.advanceTimersByTime(200);
  expect(light.playbackRate).toBe(0);
  vi.advanceTimersByTime(100);
  expect(light.playbackRate).toBe(1);

  // People who hold a card are to see it charge.
  send('pointerdown');
  vi.advanceTimersByTime(300);
  expect(light.playbackRate).toBe(1);
  vi.useRealTimers();
});
