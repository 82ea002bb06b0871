// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createClubFactStore } from '../../core/stores/clubFactStore';
import { createMatchesService } from '../../core/stores/matchesService';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { visibleLeagues } from '../../domain/match/leagues';
import AdminClubs from './AdminClubs';

let me = 'Anna';
afterEach(() => render(null, document.body));

const LEAGUE = visibleLeagues.find(({ nations }) => !nations)!.id;
const match = (id: number, home: string, away: string) => ({
  id,
  utcDate: '2027-02-06T15:00:00Z',
  status: 'TIMED',
  homeTeam: { id: 5000 + home.length, name: home },
  awayTeam: { id: 5000 + away.length, name: away },
});

/** Opens the desk; whatever is stored at these places can't be read. */
const open = async (...unreadable: string[]): Promise<void> => {
  const db = createMemoryAdapter({
    cache_v2: {
      fixtures: {
        [LEAGUE]: { data: [match(1, 'Rovers', 'United FC'), match(2, 'United FC', 'Rovers')] },
      },
      teams: { 5006: { name: 'Rovers', venue: 'The Park', colors: '#ff0000', founded: 1901 } },
    },
    app_data: { clubfacts: { 5009: { venue: 'Dockside' } } },
  });
  const { get } = db;
  db.get = async path => {
    if (unreadable.some(place => path.includes(place))) throw new Error('no answer');
    return get(path);
  };
  const services = { matches: createMatchesService(db), clubFacts: createClubFactStore(db) };
  await act(() => render(<AdminClubs services={services as Services} name={me} />, document.body));
  await vi.waitFor(() => expect(document.querySelector('[aria-busy=true]')).toBeNull());
};
const clubs = (): string[] =>
  [...document.querySelectorAll('[aria-expanded]')].map(club => club.textContent ?? '');

test('the clubs with the most to fill in come first, each once', async () => {
  await open();
  expect(clubs()).toEqual([
    expect.stringMatching(/United.*13%Missing: Stadium capacity, Founded/),
    expect.stringMatching(/Rovers.*25%Missing: Stadium capacity, Club colours/),
  ]);
});

test('a club whose own data can’t be loaded is listed with what helpers typed', async () => {
  await open('/teams/');
  expect(clubs()).toEqual([
    expect.stringMatching(/Rovers.*0%.*could not be loaded/),
    expect.stringMatching(/United.*13%.*could not be loaded/),
  ]);
});

test('a league that couldn’t be read isn’t called complete', async () => {
  await open('/fixtures/');
  expect(document.querySelector('[role=alert]')?.textContent).toContain(
    'Could not load this league.',
  );
  expect(document.body.textContent).not.toContain('complete');
});

test('what was typed and not saved waits for the same helper, and not for the next one', async () => {
  const field = async (name: string): Promise<HTMLInputElement> => {
    render(null, document.body);
    me = name;
    await open();
    await act(() => document.querySelector<HTMLElement>('[aria-expanded]')!.click());
    return document.querySelector<HTMLInputElement>('[name=capacity]')!;
  };
  const typed = await field('Anna');
  typed.value = '12345';
  await act(() => void typed.dispatchEvent(new Event('input', { bubbles: true })));
  expect((await field('Ben')).value).toBe('');
  expect((await field('Anna')).value).toBe('12345');
});
