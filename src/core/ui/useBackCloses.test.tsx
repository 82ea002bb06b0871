// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import { useBackCloses } from './useBackCloses';

/** A browser goes back a moment after it was asked to, from wherever the page is by then. */
const createHistory = (delayMs: number) => {
  const entries: unknown[] = [null];
  let at = 0;
  return {
    get state() {
      return entries[at];
    },
    pushState: (state: unknown): void => {
      at += 1;
      entries.splice(at, entries.length, state);
    },
    back: (): void => {
      setTimeout(() => {
        at -= 1;
        window.dispatchEvent(new Event('popstate'));
      }, delayMs);
    },
  };
};

const wait = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

test('a window that opens right after another has closed stays, until "Back" is pressed', async () => {
  vi.stubGlobal('history', createHistory(60));
  const place = document.createElement('div');
  const close = vi.fn(() => render(null, place));
  const Window = ({ onBack }: { onBack(): void }) => {
    useBackCloses(onBack);
    return null;
  };
  render(<Window key="first" onBack={() => {}} />, place);
  await wait(80);
  render(null, place);
  // The first one's entry is being left by now.
  await wait(50);
  render(<Window key="second" onBack={close} />, place);
  await wait(150);
  expect(close).not.toHaveBeenCalled();
  history.back();
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
});
