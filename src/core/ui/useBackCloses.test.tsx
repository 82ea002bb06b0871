// @vitest-environment happy-dom
import { render } from 'preact';
import { useState } from 'preact/hooks';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { leavePage, useBackCloses } from './useBackCloses';

const STEP_MS = 60;

/** Like a real browser, it takes each step a moment after the request, from wherever the page is by then. */
const createBrowser = () => {
  const entries: { href: string; state: unknown }[] = [
    { href: '#/home', state: { first: true } },
    { href: '#/page', state: { second: true } },
  ];
  let at = 1;
  const tell = (...events: string[]): void => {
    for (const event of events) window.dispatchEvent(new Event(event));
  };
  const put = (entry: { href: string; state: unknown }): void => {
    at += 1;
    entries.splice(at, entries.length, entry);
  };
  const go = (by: number): void => {
    setTimeout(() => {
      const from = entries[at]!.href;
      if (!entries[at + by]) return;
      at += by;
      tell('popstate', ...(entries[at]!.href === from ? [] : ['hashchange']));
    }, STEP_MS);
  };
  const history = {
    get state() {
      return entries[at]!.state;
    },
    pushState: (state: unknown) => put({ href: entries[at]!.href, state }),
    replaceState(state: unknown): void {
      entries[at]!.state = state;
    },
    go,
  };
  const location = {
    get href() {
      return entries[at]!.href;
    },
    assign(href: string): void {
      put({ href, state: null });
      tell('popstate', 'hashchange');
    },
  };
  return { history, location, back: () => go(-1), length: () => entries.length };
};

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
/** Waits until all steps have been taken. */
const calm = () => wait(600);

let browser: ReturnType<typeof createBrowser>;
let place: HTMLElement;
beforeEach(() => {
  vi.useFakeTimers();
  browser = createBrowser();
  vi.stubGlobal('history', browser.history);
  vi.stubGlobal('location', browser.location);
  place = document.createElement('div');
});
afterEach(async () => {
  render(null, place);
  await calm();
  vi.useRealTimers();
});

function Layer({ name, onBack }: { name: string; onBack(): void }) {
  useBackCloses(onBack);
  return <i>{name}</i>;
}

/** Several windows, each over the one before; the last one closes first. */
function Pile({ names }: { names: string[] }) {
  const [shown, show] = useState(names);
  return shown.map((name, at) => (
    <Layer key={name} name={name} onBack={() => show(shown.slice(0, at))} />
  ));
}

test('"Back" closes the topmost window, and the page before is one more away', async () => {
  render(<Pile names={['below', 'above']} />, place);
  await calm();
  browser.back();
  await calm();
  expect(place.textContent).toBe('below');
  browser.back();
  await calm();
  expect([place.textContent, browser.location.href]).toEqual(['', '#/page']);
  browser.back();
  await calm();
  expect(browser.location.href).toBe('#/home');
});

test('a window that opens right after another has closed stays, until "Back" is pressed', async () => {
  render(<Pile key="first" names={['first']} />, place);
  await calm();
  render(null, place);
  // By now, the browser is leaving the first one's entry.
  await wait(50);
  render(<Pile key="second" names={['second']} />, place);
  await calm();
  expect(place.textContent).toBe('second');
  browser.back();
  await calm();
  expect([place.textContent, browser.location.href]).toEqual(['', '#/page']);
});

/** Contains work that would be lost. */
function Studio({ onClose }: { onClose(): void }) {
  const [leave, ask] = useState<(() => void) | null>(null);
  useBackCloses(() => ask(() => onClose), {
    onLink: follow =>
      ask(() => () => {
        onClose();
        follow();
      }),
  });
  return (
    <>
      <button type="button" onClick={() => leave?.()} />
      {leave && <Layer name="sure?" onBack={() => ask(null)} />}
    </>
  );
}

test('work is never left without a question, by "Back", twice in a hurry or again and again, or by a link', async () => {
  const shownPages = new Set<string>();
  const look = (): void => void shownPages.add(browser.location.href);
  window.addEventListener('hashchange', look);
  render(<Studio onClose={() => render(null, place)} />, place);
  await calm();
  const entries = browser.length();
  for (const answer of ['sure?', '', 'sure?']) {
    browser.back();
    await calm();
    expect(place.textContent).toBe(answer);
  }
  browser.back();
  await calm();
  browser.back();
  await wait(100);
  browser.back();
  await calm();
  expect(place.textContent).toBe('sure?');
  expect(browser.length()).toBe(entries);

  browser.back();
  await calm();
  browser.location.assign('#/news');
  await calm();
  expect([place.textContent, ...shownPages]).toEqual(['sure?', '#/page']);
  place.querySelector('button')!.click();
  await calm();
  expect([place.textContent, browser.location.href]).toEqual(['', '#/news']);
  browser.back();
  await calm();
  expect(browser.location.href).toBe('#/page');
  window.removeEventListener('hashchange', look);
});

test('a page with work is left for the one before, once the person has agreed', async () => {
  const leave = (): void => {
    render(null, place);
    leavePage();
  };
  render(<Studio onClose={leave} />, place);
  await calm();
  browser.back();
  await calm();
  expect([place.textContent, browser.location.href]).toEqual(['sure?', '#/page']);
  place.querySelector('button')!.click();
  await calm();
  expect([place.textContent, browser.location.href]).toEqual(['', '#/home']);
});
