// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { afterFirstPicture } from '../core/loading/firstPicture';
import type { PageProps } from '../core/pageProps';
import { FEATURES } from '../domain/app/pages';
import { PageFrame } from './PageFrame';

vi.hoisted(() => vi.useFakeTimers());

test('a page that has to ask the database first lets it load at once', async () => {
  const loadDatabase = vi.fn();
  void afterFirstPicture().then(loadDatabase);
  const page = FEATURES.find(({ id }) => id === 'home')!;
  const pageProps = { services: {} } as PageProps;
  const frame = { page, pageProps, isOff: false, rebuilds: 0, direction: 'fwd' } as const;
  act(() => render(<PageFrame {...frame} isWaiting />, document.body));
  await vi.advanceTimersByTimeAsync(100);
  expect(loadDatabase).toHaveBeenCalledOnce();
});
