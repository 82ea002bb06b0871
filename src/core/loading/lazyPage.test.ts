// @vitest-environment happy-dom
import { Component, type ComponentChildren, h, render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import { lazyPage } from './lazyPage';

afterEach(() => void vi.unstubAllGlobals());

class Boundary extends Component<{ children: ComponentChildren }, { error?: Error }> {
  static getDerivedStateFromError = (error: Error) => ({ error });
  render = () => this.state.error?.message ?? this.props.children;
}
const Greeting = ({ name }: { name: string }) => h('b', null, `Hello ${name}`);
const draw = (
  Page: ReturnType<typeof lazyPage<{ name: string }>>,
  root = document.createElement('div'),
) => {
  render(h(Boundary, null, h(Page, { name: 'Lina' })), root);
  return root;
};

test('shows the fallback, then the page; a preloaded one is shown at once', async () => {
  const load = vi.fn(async () => ({ default: Greeting }));
  const Page = lazyPage(load, 'Loading');
  const root = draw(Page);
  expect(root.textContent).toBe('Loading');
  await vi.waitFor(() => expect(root.textContent).toBe('Hello Lina'));
  const Warm = lazyPage(async () => Greeting);
  await Warm.preload();
  expect(draw(Warm).textContent).toBe('Hello Lina');
  expect(load).toHaveBeenCalledTimes(1);
});

test('a file that is lost twice reaches the error boundary, and the next drawing tries again', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ id: 'running' }));
  const load = vi.fn(async () => Greeting);
  for (let tries = 0; tries < 2; tries++) load.mockRejectedValueOnce(new Error('No such file'));
  const Page = lazyPage(load);
  const root = draw(Page);
  await vi.waitFor(() => expect(root.textContent).toBe('No such file'));
  const second = draw(Page);
  await vi.waitFor(() => expect(second.textContent).toBe('Hello Lina'));
});

test('without a connection it waits for one', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', async () => {
    throw new TypeError('Failed to fetch');
  });
  const load = vi.fn(async () => Greeting);
  load.mockRejectedValueOnce(new Error('Unable to preload CSS'));
  const root = draw(lazyPage(load, 'Loading'));
  await vi.advanceTimersByTimeAsync(2000);
  expect(root.textContent).toBe('Loading');
  await vi.advanceTimersByTimeAsync(2000);
  await vi.waitFor(() => expect(root.textContent).toBe('Hello Lina'));
  vi.useRealTimers();
});
