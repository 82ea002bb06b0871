// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { ErrorReport } from '../../domain/health/reports';
import type { installErrorHooks } from './errorHooks';
import { reportError } from './errorReports';

test('a page reports six different errors, each once, and no noise', () => {
  const sent: ErrorReport[] = [];
  const report = (message: string) =>
    reportError(
      new Error(message),
      { page: '#/predict', user: 'demo' },
      { send: r => void sent.push(r) },
    );
  expect(report('Failed to fetch')).toBe(false);
  expect(report('fault 1')).toBe(true);
  expect(report('fault 1')).toBe(false);
  for (const number of [2, 3, 4, 5, 6, 7]) report(`fault ${number}`);
  expect(sent.map(({ message }) => message)).toEqual([1, 2, 3, 4, 5, 6].map(n => `fault ${n}`));
  expect(sent[0]).toMatchObject({ page: '#/predict', user: 'demo', build: 'dev' });
});

test('an uncaught error is reported under the saved name', async () => {
  vi.resetModules();
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response('{}'));
  vi.stubGlobal('fetch', fetch);
  const fresh: { installErrorHooks: typeof installErrorHooks } = await import('./errorHooks');
  fresh.installErrorHooks(window, () => 'Karim');
  window.dispatchEvent(new ErrorEvent('error', { error: new Error('thrown') }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: 'rejected' }));
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(2));
  const bodies = fetch.mock.calls.map(([, init]) => JSON.parse(String(init.body)));
  expect(bodies).toMatchObject([
    { message: 'thrown', user: 'Karim' },
    { message: 'rejected', user: 'Karim' },
  ]);
  vi.unstubAllGlobals();
});
