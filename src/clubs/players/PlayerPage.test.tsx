// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test } from 'vitest';
import type { PageProps } from '../../core/pageProps';
import { createServices } from '../../core/services';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import PlayerPage from './PlayerPage';

afterEach(() => act(() => render(null, document.body)));

test('a name and a face wait for the club’s record, not for all teams', async () => {
  const photo = 'https://pictures.example/saad.png';
  const services = createServices(
    createMemoryAdapter({
      cache_v2: {
        teams: { 57: { id: 57, name: 'Arsenal', squad: [{ id: 7, name: 'Saad', photo }] } },
      },
    }),
  );
  services.matches.fetchAllTeams = () => new Promise(() => {});
  const props = { services, name: 'Anna', arg: '57/7' } as unknown as PageProps;
  await act(async () => render(<PlayerPage {...props} />, document.body));
  await expect.poll(() => document.querySelector('h1')?.textContent).toBe('Saad');
  await expect
    .poll(() => document.querySelector('[data-face] img')?.getAttribute('src'))
    .toBe(photo);
});
