// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FeedItem } from '../feed/mergeFeed';
import { arsenalChelsea, marksOf } from '../match.fixture';
import { FeedEntry } from './FeedEntry';
import { LiveFeed } from './LiveFeed';
import type { LiveMatchProps } from './liveMatchProps';

const match = arsenalChelsea();
let page: HTMLElement;

/**
 * Each call renders into the same element, so a second one updates the mounted feed and its state
 * and running timers live on.
 */
const show = (props: Partial<LiveMatchProps>) =>
  act(() => render(<LiveFeed match={match} {...props} />, page));
const talk = (...minutes: number[]) => ({
  commentary: minutes.map(min => ({ min: `${min}'`, text: `Corner, Arsenal, number ${min}.` })),
});
const entries = (): HTMLElement[] => [
  ...page.querySelectorAll<HTMLElement>('[aria-label="Live feed"] > li'),
];
/**
 * Reads only minutes 20 to 29, the ones the first test adds later. Any other fresh entry would
 * come out as undefined and still fail the comparison.
 */
const freshMinutes = (): (string | undefined)[] =>
  entries()
    .filter(entry => entry.dataset.fresh)
    .map(entry => /2\d'/.exec(entry.textContent)?.[0]);
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

beforeEach(() => {
  vi.useFakeTimers({ now: Date.now() });
  page = document.createElement('div');
});
afterEach(() => {
  // Unmounting comes before the real timers return, so the cleanup still meets the fake ones it
  // started with.
  act(() => render(null, page));
  vi.useRealTimers();
});

test('only what happens while somebody watches is new, and each entry for six seconds', () => {
  show({});
  show({ timeline: marksOf('goal home 3 Saka') });
  show({ timeline: marksOf('goal home 3 Saka'), detail: null });
  // The commentary comes late, all at once.
  show({ timeline: marksOf('goal home 3 Saka'), detail: talk(1, 2) });
  // The goal and two commentary lines make three; the fourth entry comes from the match itself.
  // None is fresh, as all belong to the first filling.
  expect([entries().length, freshMinutes()]).toEqual([4, []]);

  const timeline = marksOf('goal home 3 Saka', 'goal away 20 Palmer');
  show({ timeline, detail: talk(1, 2) });
  wait(4000);
  show({ timeline, detail: talk(1, 2, 22) });
  // The goal came at 0 ms and the line at 4000 ms, so both are lit now. At 6000 ms the goal goes
  // out, and at 10000 ms the line has had its six seconds too.
  expect(freshMinutes()).toEqual(["22'", "20'"]);
  wait(2000);
  expect(freshMinutes()).toEqual(["22'"]);
  wait(4000);
  expect(freshMinutes()).toEqual([]);
});

test('a new line draws itself, not its list', () => {
  show({ timeline: [], detail: talk(1, 2, 3) });
  const draw = vi.spyOn(
    FeedEntry.prototype as { render(props: { item: FeedItem }): void },
    'render',
  );
  // The match is a new object with a new minute, so the list itself is drawn again while its old
  // entries must not be.
  show({ match: { ...match, minute: 41 }, timeline: [], detail: talk(1, 2, 3, 4) });
  // Once as it comes, once as it lights up.
  expect(new Set(draw.mock.calls.map(([{ item }]) => item.min))).toEqual(new Set([4]));
  draw.mockRestore();
});

test('another match starts without the filter of the last one', () => {
  show({ timeline: [], detail: talk(1) });
  // The third filter matches nothing here, which shows that it took effect before the match
  // changes.
  act(() => page.querySelectorAll<HTMLElement>('fieldset button')[2]!.click());
  expect(page.textContent).toContain('Nothing here yet.');
  show({ match: { ...match, id: 8 }, timeline: [], detail: talk(1) });
  expect(entries()).toHaveLength(2);
});
