// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test } from 'vitest';
import type { PageProps } from '../../core/pageProps';
import type { Match } from '../../domain/match/match';
import RoomsPage from './RoomsPage';

const LIVE: Match = {
  id: 7,
  leagueId: 2021,
  utcDate: new Date().toISOString(),
  status: 'IN_PLAY',
  competition: { id: 2021, name: 'Premier League' },
  homeTeam: { id: 57, name: 'Arsenal FC' },
  awayTeam: { id: 61, name: 'Chelsea FC' },
};

/** What the live list holds while no league has been read yet. */
const showWith = (live: Match[], switches: object | null = {}) => {
  const services = {
    matches: {
      subscribeLive: (onLive: (matches: Match[]) => void) => {
        onLive(live);
        return () => {};
      },
      fetchFixtures: () => new Promise(() => {}),
    },
    room: {
      subscribeLeagues: (onSwitches: (known: object) => void) => {
        if (switches) onSwitches(switches);
        return () => {};
      },
    },
  } as unknown as PageProps['services'];
  return act(() => render(<RoomsPage services={services} />, document.body));
};

afterEach(() => act(() => render(null, document.body)));

test('what is being played has its room before all leagues are read', async () => {
  await showWith([LIVE]);
  expect(document.querySelector('li a')?.textContent).toContain('Arsenal');
});

test('no room shows up before it is known whether its league has rooms', async () => {
  await showWith([LIVE], null);
  expect(document.querySelector('li a')).toBeNull();
});

test('the page says that there are no rooms only once all leagues are read', async () => {
  await showWith([]);
  expect(document.body.textContent).not.toContain('No rooms');
});
