// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createMatchesService } from '../../core/stores/matchesService';
import { createSocialStore } from '../../core/stores/socialStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import FollowedPlayers from './FollowedPlayers';

afterEach(() => act(() => render(null, document.body)));

const pause = () => new Promise<void>(done => setTimeout(done));
/** Does something, and lets what it asks for arrive and be drawn. */
const doing = async (deed: () => unknown): Promise<void> => {
  await act(async () => void deed());
  await act(pause);
  await act(pause);
};

const NOBODY = "You don't follow anyone yet. Open a club, tap a player and press Follow ⭐.";
const text = () => document.body.textContent;
const names = () => [...document.querySelectorAll('li b')].map(name => name.textContent);
const press = (name: string) =>
  doing(() => document.querySelector<HTMLElement>(`[aria-label="${name}"]`)!.click());
const search = (query: string) =>
  act(() => {
    const field = document.querySelector('input')!;
    field.value = query;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });

const show = async (refused = false) => {
  const db = createMemoryAdapter();
  const social = createSocialStore(db);
  await social.followPlayer('Anna', { id: 1, name: 'Kane' }, { id: 5, name: 'FC Bayern München' });
  await social.followPlayer('Anna', { id: 2, name: 'Free Agent' });
  await db.set('app_data/playerfollows/Anna/1/ts', 1);
  if (refused) vi.spyOn(social, 'fetchFollowedPlayers').mockRejectedValueOnce(new Error('offline'));
  const services = { social, matches: createMatchesService(db) } as unknown as Services;
  await doing(() => render(<FollowedPlayers services={services} name="Anna" />, document.body));
  return db;
};

test('players are found by name and club, and let go one by one', async () => {
  const db = await show();
  const changed = vi.fn();
  addEventListener('trovalo:players-changed', changed);
  expect([names(), document.querySelectorAll('li a').length]).toEqual([['Free Agent', 'Kane'], 1]);
  search('munchen  kane');
  expect(names()).toEqual(['Kane']);
  search('munchen free');
  expect(text()).toContain('No match for "munchen free".');
  search('');

  await press('Unfollow Kane');
  expect([names(), changed.mock.calls.length]).toEqual([['Free Agent'], 1]);
  db.refuse(() => true);
  await press('Unfollow Free Agent');
  expect([names(), document.querySelector('[role=alert]')?.textContent]).toEqual([
    ['Free Agent'],
    'Something went wrong. Try again.',
  ]);
  db.refuse(() => false);
  await press('Unfollow Free Agent');
  expect(text()).toContain(NOBODY);
  removeEventListener('trovalo:players-changed', changed);
});

test('a player who has changed clubs since is found at the new one', async () => {
  const db = createMemoryAdapter({
    cache_v2: {
      teams: {
        5: { id: 5, name: 'FC Bayern München', squad: [{ id: 3, name: 'Musiala' }] },
        6: { id: 6, name: 'Tottenham Hotspur FC', squad: [{ id: 1, name: 'Kane' }] },
      },
    },
  });
  const social = createSocialStore(db);
  await social.followPlayer('Anna', { id: 1, name: 'Kane' }, { id: 5, name: 'FC Bayern München' });
  const services = { social, matches: createMatchesService(db) } as unknown as Services;
  await doing(() => render(<FollowedPlayers services={services} name="Anna" />, document.body));
  // What reads squads is loaded on demand.
  await vi.waitFor(() => {
    const link = document.querySelector('li a')!;
    expect([link.getAttribute('href'), link.textContent]).toEqual([
      '#/players/6/1',
      'KaneTottenham Hotspur FC',
    ]);
  });
});

test('a list that could not be read is not an empty one', async () => {
  await show(true);
  expect(text()).toContain('Something went wrong. Try again.');
  expect(text()).not.toContain(NOBODY);
  await doing(() => document.querySelector<HTMLElement>('.notice button')!.click());
  expect(names()).toHaveLength(2);
});
