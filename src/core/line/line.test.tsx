// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const START = Date.parse('2026-11-04T18:00:00Z');
let line: typeof import('./line');
let tell: (connected: boolean) => void;

const Strip = () => <p>{line.useLostSince() ?? 'fine'}</p>;
const shown = () => document.body.textContent;
const pass = (ms: number) => act(async () => void (await vi.advanceTimersByTimeAsync(ms)));

beforeEach(async () => {
  vi.useFakeTimers({ now: START });
  vi.resetModules();
  line = await import('./line');
  line.followLine(follow => {
    tell = follow;
  });
  act(() => render(<Strip />, document.body));
  tell(true);
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a break of 3 s is told with the time of the last news; its end is told at once', async () => {
  const goOn = vi.fn();
  line.onReconnect(goOn);
  tell(false);
  await pass(2900);
  tell(true);
  await pass(1000);
  expect(shown()).toBe('fine');

  tell(false);
  await pass(3000);
  expect(shown()).toBe(String(START + 3900));
  act(() => tell(true));
  expect(shown()).toBe('fine');
  expect(goOn).toHaveBeenCalledTimes(2);
});

test('a line that stands but carries nothing counts as lost, a slow answer does not', async () => {
  let isThrough = true;
  vi.stubGlobal('fetch', async () => {
    if (!isThrough) throw new TypeError('Failed to fetch');
    return new Response('{}');
  });
  const never = new Promise<never>(() => {});
  void line.expectAnswer(never);
  await pass(6000);
  expect(shown()).toBe('fine');

  const goOn = vi.fn();
  line.onReconnect(goOn);
  isThrough = false;
  void line.expectAnswer(never);
  await pass(6000);
  expect(shown()).toBe(String(START + 6000));
  expect(goOn).not.toHaveBeenCalled();
  isThrough = true;
  await pass(5000);
  expect(shown()).toBe('fine');
  expect(goOn).toHaveBeenCalledOnce();
});

test('on a slow line, any file that arrives proves it', async () => {
  let arrive = (_: number): void => {};
  vi.stubGlobal(
    'PerformanceObserver',
    class {
      constructor(tell: (list: { getEntries(): object[] }) => void) {
        arrive = transferSize => tell({ getEntries: () => [{ transferSize }] });
      }
      observe() {}
      disconnect() {}
    },
  );
  // The page's own question waits behind pictures, and is given up.
  vi.stubGlobal('fetch', () => new Promise((_, fail) => setTimeout(fail, 6000)));
  void line.expectAnswer(new Promise(() => {}));
  await pass(4000);
  arrive(300);
  await pass(6000);
  expect(shown()).toBe('fine');

  void line.expectAnswer(new Promise(() => {}));
  await pass(4000);
  arrive(0); // out of the browser's cache
  await pass(6000);
  expect(shown()).not.toBe('fine');
});

test('what only looks good waits for an answer, but not for ever', async () => {
  const begin = vi.fn();
  let answer = (): void => {};
  void line.expectAnswer(new Promise<void>(resolve => (answer = resolve)));
  line.afterAnswers().then(begin);
  await pass(1000);
  expect(begin).not.toHaveBeenCalled();
  answer();
  await pass(0);
  expect(begin).toHaveBeenCalledOnce();

  vi.stubGlobal('fetch', async () => new Response('{}'));
  void line.expectAnswer(new Promise(() => {}));
  line.afterAnswers().then(begin);
  await pass(5000);
  expect(begin).toHaveBeenCalledTimes(2);
});
