// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { createBoardStore } from '../../core/stores/boardStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { Friends } from './Friends';

afterEach(() => render(null, document.body));

test('leagues that can’t be read don’t count as none', async () => {
  const store = createBoardStore(createMemoryAdapter());
  vi.spyOn(store, 'myCodes').mockRejectedValueOnce(new Error('offline'));
  const isShown = (text: string) =>
    vi.waitFor(() => expect(document.body.textContent).toContain(text));
  act(() =>
    render(
      <Friends store={store} board={undefined} name="Nadia" mayCreate={false} />,
      document.body,
    ),
  );
  await isShown('Could not load your leagues.');
  expect(document.body.textContent).not.toContain('No leagues yet.');
  const buttons = [...document.querySelectorAll('button')];
  buttons.find(({ textContent }) => textContent === 'Retry')!.click();
  await isShown('No leagues yet.');
});
