// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { withReadCache } from '../database/readCache';
import { followLine } from '../line/line';
import { type Loaded, useLoaded } from './useLoaded';

const setUp = () => {
  const asked: { key: string; answer(value: string): void; fail(error: Error): void }[] = [];
  let loaded!: Loaded<string>;
  const Screen = ({ name }: { name: string }) => {
    const load = () =>
      new Promise<string>((answer, fail) => void asked.push({ key: name, answer, fail }));
    loaded = useLoaded(name && load, [name]);
    return null;
  };
  const root = document.createElement('div');
  return {
    asked,
    now: () => [loaded.value, loaded.isLoading, Boolean(loaded.error)],
    show: (name: string) => act(() => render(<Screen name={name} />, root)),
    reload: () => act(() => loaded.reload()),
  };
};

test('an answer for other keys never shows, however late it comes', async () => {
  const { asked, now, show } = setUp();
  await show('');
  expect([now(), asked.length]).toEqual([[undefined, false, false], 0]);
  await show('Lina');
  await show('Omar');
  expect(now()).toEqual([undefined, true, false]);
  await act(async () => asked[1]!.answer('Omar’s'));
  await act(async () => asked[0]!.answer('Lina’s'));
  expect(now()).toEqual(['Omar’s', false, false]);
});

test('a value stays while it is read again, and if that fails', async () => {
  const { asked, now, show, reload } = setUp();
  await show('Lina');
  await act(async () => asked[0]!.answer('first'));
  await reload();
  expect(now()).toEqual(['first', true, false]);
  await act(async () => asked[1]!.fail(new Error('offline')));
  expect(now()).toEqual(['first', false, true]);
});

test('what was lost with the line is read again, even if the line is back before the loss is noticed', async () => {
  let tell!: (connected: boolean) => void;
  followLine(watch => {
    tell = watch;
  });
  const { asked, now, show } = setUp();
  await show('Lina');
  await act(() => tell(true));
  await act(async () => asked[0]!.fail(new Error('offline')));
  expect(asked.length).toBe(2);
  await act(async () => asked[1]!.answer('there'));
  expect(now()).toEqual(['there', false, false]);
});

test('what a loader had to leave out counts as missing, and arrives by itself without a second request', async () => {
  vi.useFakeTimers();
  const db = createMemoryAdapter();
  const answers = new Map<string, (value: string) => void>();
  const get = vi
    .spyOn(db, 'get')
    .mockImplementation(path => new Promise(answer => answers.set(path.at(-1)!, answer)));
  const football = withReadCache(db, { cache: { get: async () => null, put: async () => {} } });
  const read = (league: string) =>
    football.get(`cache_v2/fixtures/${league}`).catch(() => 'nothing');
  let loaded!: Loaded<unknown[]>;
  const Screen = () => {
    loaded = useLoaded(() => Promise.all([read('1'), read('2')]), []);
    return null;
  };
  act(() => render(<Screen />, document.createElement('div')));
  await act(async () => void (await vi.advanceTimersByTimeAsync(100)));
  answers.get('1')!('matches');
  await act(async () => void (await vi.advanceTimersByTimeAsync(12_000)));
  expect([loaded.value, loaded.isPartial]).toEqual([['matches', 'nothing'], true]);

  // The client repeats its requests, and the late answer is enough.
  await act(async () => answers.get('2')!('more'));
  await act(async () => void (await vi.advanceTimersByTimeAsync(100)));
  expect([loaded.value, loaded.isPartial]).toEqual([['matches', 'more'], false]);
  expect(get).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
