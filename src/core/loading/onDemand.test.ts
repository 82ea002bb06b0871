import { expect, test, vi } from 'vitest';
import { onDemand } from './onDemand';

const createStore = () => ({
  fetch: async (name: string) => `Hello ${name}`,
  subscribe: (onValue: (value: number) => void, _onError?: (error: unknown) => void) => {
    onValue(1);
    return vi.fn();
  },
  now: () => 7,
});

test('the module comes with the first operation, and once', async () => {
  const load = vi.fn(async () => createStore());
  const store = onDemand(load, { now: () => 7 });
  expect([store.now(), load.mock.calls.length]).toEqual([7, 0]);
  expect(await (await Promise.resolve(store)).fetch('Lina')).toBe('Hello Lina');
  await store.fetch('Omar');
  expect(load).toHaveBeenCalledTimes(1);
});

test('a watch stopped before its module has loaded never begins; one without a module says so', async () => {
  const load = vi.fn(async () => createStore()).mockRejectedValueOnce(new Error('offline'));
  const store = onDemand(load, { now: () => 7 });
  const [onValue, onError] = [vi.fn(), vi.fn()];
  store.subscribe(onValue, onError);
  await vi.waitFor(() => expect(onError).toHaveBeenCalledWith(new Error('offline')));
  store.subscribe(onValue, onError)();
  await store.fetch('Lina');
  expect(onValue).not.toHaveBeenCalled();
  store.subscribe(onValue);
  await vi.waitFor(() => expect(onValue).toHaveBeenCalledWith(1));
});
