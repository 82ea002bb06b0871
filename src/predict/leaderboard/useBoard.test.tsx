// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { useBoard } from './useBoard';

const MINUTE = 60_000;

afterEach(() => {
  render(null, document.body);
  vi.unstubAllGlobals();
});

test.each([
  ['a young ranking is left alone', 4, { ok: true, fresh: false }, { asked: 0, reads: 1 }],
  ['an old one is built and read again', 6, { ok: true, fresh: false }, { asked: 1, reads: 2 }],
  [
    'one that was current all the same is not',
    6,
    { ok: true, fresh: true },
    { asked: 1, reads: 1 },
  ],
  ['a server that fails changes nothing', 6, { ok: false }, { asked: 1, reads: 1 }],
])('%s', async (_, age, answer, { asked, reads }) => {
  const request = vi.fn(async () => Response.json(answer));
  vi.stubGlobal('fetch', request);
  const store = { fetchBoard: vi.fn(async () => ({ rows: [], ts: Date.now() - age * MINUTE })) };
  const Page = () => <p>{useBoard(store) ? 'shown' : 'loading'}</p>;
  act(() => render(<Page />, document.body));
  // Everything that was going to be asked has been asked by then.
  await act(() => new Promise<void>(done => setTimeout(done, 20)));
  expect(request).toHaveBeenCalledTimes(asked);
  expect(store.fetchBoard).toHaveBeenCalledTimes(reads);
  expect(document.body.textContent).toBe('shown');
});
