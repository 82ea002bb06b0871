// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createSocialStore } from '../../core/stores/socialStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { PlayerFans } from './PlayerFans';

const PLAYER = { id: 7, name: 'Khaled Saad' };
const ROOT = 'app_data/social/players/7';

const pause = () => new Promise<void>(done => setTimeout(done));
/** Does something, and lets what it asks for arrive and be drawn. */
const doing = async (deed: () => unknown): Promise<void> => {
  await act(async () => void deed());
  await act(pause);
  await act(pause);
};

let db: ReturnType<typeof createMemoryAdapter>;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  db = createMemoryAdapter();
  await db.set(`${ROOT}/ratings`, { Anna: 5, Ben: 4, Carl: 4 });
  await doing(() =>
    render(<PlayerFans social={createSocialStore(db)} me="Dora" player={PLAYER} />, document.body),
  );
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

const field = () => document.querySelector('input')!;
const type = (text: string) =>
  act(() => {
    field().value = text;
    field().dispatchEvent(new Event('input', { bubbles: true }));
  });
const submit = () =>
  document.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
const comments = () =>
  [...document.querySelectorAll('[aria-label=Comments] p')].map(line => line.textContent);
const alert = () => document.querySelector('[role=alert]')?.textContent;
const stored = async () => Object.keys((await db.get(`${ROOT}/comments`)) ?? {}).length;

test('a second tap posts nothing, and the next comment waits with its text', async () => {
  type('What a touch');
  await doing(() => {
    submit();
    submit();
  });
  expect([comments(), field().value, await stored()]).toEqual([['What a touch'], '', 1]);

  type('And another');
  vi.advanceTimersByTime(5000);
  await doing(submit);
  expect([alert(), field().value, await stored()]).toEqual([
    'Please wait a few seconds between comments.',
    'And another',
    1,
  ]);
  vi.advanceTimersByTime(5000);
  await doing(submit);
  expect([alert(), await stored()]).toEqual([undefined, 2]);
});

test('a comment without words is refused in words, a refused one stays in the field', async () => {
  type('www.spam.example');
  await doing(submit);
  expect(alert()).toBe('Write something first');
  db.refuse(() => true);
  type('Fine player');
  await doing(submit);
  expect([alert(), field().value]).toEqual(['Could not post your comment.', 'Fine player']);
});

test('stars light up to one’s own rating, and go out when it is refused', async () => {
  const lit = () => document.querySelectorAll('[data-lit]').length;
  const press = (stars: number) =>
    doing(() =>
      document.querySelector<HTMLElement>(`[aria-label="Rate ${stars} out of 5"]`)!.click(),
    );
  expect(document.querySelector('[aria-label="Fan rating"] b')?.textContent).toBe('4.3');
  await press(4);
  expect([lit(), await db.get(`${ROOT}/ratings/Dora`)]).toEqual([4, 4]);
  db.refuse(() => true);
  await press(1);
  expect([lit(), alert()]).toEqual([4, 'Could not save your rating.']);
});
