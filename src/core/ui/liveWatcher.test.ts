// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { createLiveWatcher } from './liveWatcher';

test('a card off the screen is marked until it comes back or is no longer watched', () => {
  const watched = new Set<Element>();
  let report: (target: Element, isIntersecting: boolean) => void = () => {};
  class Observer {
    constructor(callback: (entries: unknown[]) => void) {
      report = (target, isIntersecting) => callback([{ target, isIntersecting }]);
    }
    observe = (element: Element) => watched.add(element);
    unobserve = (element: Element) => watched.delete(element);
  }
  const watcher = createLiveWatcher(Observer as unknown as typeof IntersectionObserver);
  const [card, other] = [document.createElement('article'), document.createElement('article')];
  const stop = watcher.watch(card);
  watcher.watch(other);

  report(card, false);
  expect([card.getAttribute('data-live'), other.hasAttribute('data-live')]).toEqual(['0', false]);
  report(card, true);
  expect(card.hasAttribute('data-live')).toBe(false);
  report(card, false);
  stop();
  expect(card.hasAttribute('data-live')).toBe(false);
  report(card, false); // a report already on its way
  expect(card.hasAttribute('data-live')).toBe(false);
  expect([...watched]).toEqual([other]);
});

test('a browser without observers pauses nothing', () => {
  expect(createLiveWatcher(null).watch(document.createElement('article'))).toBeTypeOf('function');
});
