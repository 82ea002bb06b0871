// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BigCountdown } from './BigCountdown';
import { LiveMinute } from './LiveMinute';

const NOW = Date.parse('2026-03-14T20:00:00Z');
const MINUTE = 60_000;
let page: HTMLElement;

const show = (screen: preact.ComponentChildren) => act(() => render(screen, page));
const pass = (ms: number) =>
  act(() => {
    vi.advanceTimersByTime(ms);
  });
const seconds = () =>
  [...page.querySelectorAll('.countdown-cell:last-child b')].map(cell => cell.textContent);

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  page = document.createElement('div');
});
afterEach(() => {
  show(null);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test('all countdowns on a page tick together, even one that was added later', () => {
  show(<BigCountdown to={NOW + 10_000} />);
  pass(1400);
  const both = [
    <BigCountdown key="a" to={NOW + 10_000} />,
    <BigCountdown key="b" to={NOW + 20_000} />,
  ];
  show(<div>{both}</div>);
  pass(1000);
  const before = seconds();
  pass(999);
  expect(seconds()).toEqual(before);
  pass(1);
  expect(seconds().map(Number)).toEqual(before.map(text => Number(text) - 1));
});

test('the end is reported once, and immediately if it has already passed', () => {
  const onDone = vi.fn();
  show(<BigCountdown to={NOW + 1500} onDone={onDone} doneText="Kicked off" />);
  expect(page.querySelector('.countdown')?.className).toContain('urgent');
  expect(onDone).not.toHaveBeenCalled();
  pass(5000);
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(page.textContent).toBe('Kicked off');
  show(<BigCountdown key="late" to={NOW - 10_000} onDone={onDone} />);
  expect(onDone).toHaveBeenCalledTimes(2);
});

test('120 days are 120 days', () => {
  show(<BigCountdown to={NOW + 120 * 24 * 60 * MINUTE} label="" />);
  expect(page.querySelector('b')?.textContent).toBe('120');
  expect(page.querySelector('.urgent')).toBeNull();
});

test('a live minute runs on by itself until the feed has a new one', () => {
  const match = { status: 'IN_PLAY', utcDate: '', minute: 20 } as const;
  show(<LiveMinute match={match} />);
  pass(2 * MINUTE);
  expect(page.textContent).toBe("22'");
  show(<LiveMinute match={{ ...match, minute: 21 }} />);
  expect(page.textContent).toBe("21'");
});
