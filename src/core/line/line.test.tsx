// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const START = Date.parse('2026-11-04T18:00:00Z');
const SECOND = 1000;
let line: typeof import('./line');
let tell: (connected: boolean) => void;
const reconnect = vi.fn();
/** How long the server takes to answer the page's own test request, in ms; null: it can't be reached. */
let answersIn: number | null;
/** Lets a file arrive after a wait of `responseStart`. */
let arrive: (transferSize: number, responseStart: number) => void;

const Strip = () => {
  const { trouble, since } = line.useLine();
  return <p>{since === null ? (trouble ?? 'fine') : `${trouble} ${(since - START) / SECOND}`}</p>;
};
const shown = () => document.body.textContent;
const pass = (seconds: number) =>
  act(async () => void (await vi.advanceTimersByTimeAsync(seconds * SECOND)));
/** A request whose answer takes this long. */
const ask = (seconds: number) =>
  void line.expectAnswer(new Promise(done => setTimeout(done, seconds * SECOND)));

beforeEach(async () => {
  vi.useFakeTimers({ now: START });
  vi.resetModules();
  reconnect.mockClear();
  answersIn = 50;
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
    if (answersIn === null) throw new TypeError('Failed to fetch');
    await new Promise((done, fail) => {
      setTimeout(done, answersIn!);
      signal!.addEventListener('abort', fail);
    });
    return Response.json({});
  });
  vi.stubGlobal(
    'PerformanceObserver',
    class {
      constructor(tell: (list: { getEntries(): object[] }) => void) {
        arrive = (transferSize, responseStart) =>
          tell({ getEntries: () => [{ startTime: 0, transferSize, responseStart }] });
      }
      observe() {}
    },
  );
  line = await import('./line');
  line.followLine(follow => {
    tell = follow;
  }, reconnect);
  act(() => render(<Strip />, document.body));
  act(() => tell(true));
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a break of 2 s is shown with the time of the last news; its end is shown at once', async () => {
  const goOn = vi.fn();
  line.onReconnect(goOn);
  answersIn = null;
  tell(false);
  await pass(1.9);
  act(() => tell(true));
  await pass(1);
  expect(shown()).toBe('fine');

  tell(false);
  await pass(2.1);
  expect(shown()).toBe('lost 2.9');
  act(() => tell(true));
  expect(shown()).toBe('fine');
  expect(goOn).toHaveBeenCalledTimes(2);
});

test.each<[string, number, number | null, [seconds: number, said: string][]]>([
  // Two seconds each way, and as much again to connect.
  ['a far line', 4, 4000, [[4.4, 'fine']]],
  [
    'a crowded line',
    9,
    4000,
    [
      [4.4, 'fine'],
      [0.2, 'slow'],
      [5, 'fine'],
    ],
  ],
  ['a slow server', 9, 50, [[8, 'fine']]],
  [
    'a tunnel',
    60,
    60_000,
    [
      [5, 'slow'],
      [7.1, 'lost 0'],
    ],
  ],
  ['no line', 60, null, [[2.1, 'lost 0']]],
])('%s', async (_, answer, ownAnswer, course) => {
  answersIn = ownAnswer;
  ask(answer);
  for (const [seconds, said] of course) {
    await pass(seconds);
    expect(shown()).toBe(said);
  }
});

test('requests that are given up one after another don’t prove that there is a line', async () => {
  answersIn = 60_000;
  const giveUp = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('timeout')), 9 * SECOND));
  line.expectAnswer(giveUp()).catch(() => {});
  await pass(11);
  expect(shown()).toBe('slow');
  await pass(2);
  expect(shown()).toBe('lost 0');
  line.expectAnswer(giveUp()).catch(() => {});
  await pass(15);
  expect(shown()).toBe('lost 0');
  answersIn = 50;
  await pass(15);
  expect(shown()).toBe('fine');
});

test('the first answer ends a silence, and everybody who is waiting is told', async () => {
  const goOn = vi.fn();
  line.onReconnect(goOn);
  answersIn = null;
  ask(60);
  await pass(3);
  expect(shown()).toBe('lost 0');
  expect(goOn).not.toHaveBeenCalled();
  answersIn = 50;
  await pass(3);
  expect(shown()).toBe('fine');
  expect(goOn).toHaveBeenCalledOnce();
});

test('if only the database stays away, it is tried again, and the page says how old its news is', async () => {
  tell(false);
  expect(reconnect).not.toHaveBeenCalled();
  await pass(15);
  expect(reconnect).toHaveBeenCalled();
  expect(shown()).toBe('slow 0');
});

test('a network that requires a login doesn’t count as a line', async () => {
  vi.stubGlobal('fetch', async () => new Response('<h1>Welcome to the hotel</h1>'));
  tell(false);
  await pass(2.1);
  expect(shown()).toBe('lost 0');
  expect(reconnect).not.toHaveBeenCalled();
});

test('any file that arrives proves that there is a line, and shows how fast it is', async () => {
  const answers = vi.spyOn(globalThis, 'fetch');
  ask(60);
  await pass(1.5);
  arrive(300, 3000);
  await pass(1);
  expect(shown()).toBe('slow');
  await pass(1.5);
  arrive(300, 100);
  await pass(1.1);
  expect(shown()).toBe('fine');
  expect(answers).not.toHaveBeenCalled();

  answersIn = 60_000;
  await pass(1.5);
  arrive(0, 0); // from the browser's cache
  await pass(12);
  expect(shown()).toBe('lost 0');
});

test('whoever waits for an answer is told when none can come', async () => {
  const never = () => line.unlessLost(new Promise(() => {})).catch(() => 'lost');
  answersIn = null;
  tell(false);
  await pass(1);
  const early = never();
  await pass(2.1);
  expect(await early).toBe('lost');
  const late = never();
  await pass(2.1);
  expect(await late).toBe('lost');
  expect(await line.unlessLost(Promise.resolve('answer'))).toBe('answer');
});

test('decoration waits for an answer, but not for ever', async () => {
  const begin = vi.fn();
  ask(1);
  line.afterAnswers().then(begin);
  await pass(0.9);
  expect(begin).not.toHaveBeenCalled();
  await pass(0.2);
  expect(begin).toHaveBeenCalledOnce();

  // On a long-distance line, a sign-in sends one request after another.
  ask(60);
  line.afterAnswers().then(begin);
  await pass(6);
  ask(60);
  await pass(7.9);
  expect(begin).toHaveBeenCalledOnce();
  await pass(0.2);
  expect(begin).toHaveBeenCalledTimes(2);
});
