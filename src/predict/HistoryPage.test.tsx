// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { createServices } from '../core/services';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import type { UserRecord } from '../domain/people/user';
import HistoryPage from './HistoryPage';

/**
 * Its id matches key 1 of the predictions, and its league the key under which the tests store the
 * fixtures.
 */
const listed = {
  id: 1,
  leagueId: 2021,
  utcDate: '2026-11-04T18:00:00Z',
  status: 'FINISHED',
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
  score: { fullTime: { home: 2, away: 0 } },
};
const LOCKED = { confirmed: true, leagueId: 2021, choice: 'W' } as const;
/**
 * The keys are match ids. Pick 1 has the later `ts`, and the test expects it in the first row.
 */
const user: UserRecord = {
  predictions: {
    1: { ...LOCKED, ts: 1.7e12 },
    // Its match has left the fixtures; only the clubs are still known.
    2: { ...LOCKED, ts: 1.6e12, homeTeamId: 5, awayTeamId: 6, result: 'correct', score: '3-1' },
  },
};

/**
 * Queries the page anew on each call, since rows change as data arrives and buttons are clicked.
 */
const rows = () => [...document.querySelectorAll('.history-row')];

// Unmounts the page, because the tests share one `document.body`.
afterEach(() => act(() => render(null, document.body)));

test('shows every locked pick with what is still known of its match', async () => {
  // Club 57 is stored as well, so that an unneeded read of it would show up in `db.reads`.
  const db = createMemoryAdapter({
    cache_v2: {
      fixtures: { 2021: { data: [listed], ts: 1 } },
      teams: { 5: { name: 'Alpha' }, 6: { name: 'Beta' }, 57: { name: 'Arsenal' } },
    },
  });
  await act(() => render(<HistoryPage user={user} services={createServices(db)} />, document.body));
  // Alpha's name comes from a separate read, so its appearance shows that the older match has been
  // filled in.
  await vi.waitFor(() => expect(document.body.textContent).toContain('Alpha'));

  const links = rows().map(row => row.querySelector('a')?.getAttribute('href'));
  // Only the match still among the fixtures has a link; a row without one gives undefined.
  expect(links).toEqual(['#/room/2021/1', undefined]);
  // `textContent` joins the parts without spaces. The stored '3-1' is shown with a longer dash.
  expect(rows()[1]!.textContent).toContain('Alpha3–1Beta');
  expect(rows()[1]!.textContent).toContain('You picked Alpha to win');
  // Clubs are read only for the missing match.
  expect(db.reads.filter(path => path.includes('/teams/'))).toEqual([
    'cache_v2/teams/5',
    'cache_v2/teams/6',
  ]);

  // One explanation at a time.
  for (const row of rows()) act(() => row.querySelector('button')!.click());
  // Both rows were clicked in turn, so opening the second must have closed the first.
  expect(rows().map(row => row.querySelector('.earned') !== null)).toEqual([false, true]);
});

test('a match that was called off says why its pick waits', async () => {
  const off = { ...listed, status: 'POSTPONED', score: undefined };
  // No clubs are stored here; the fixture itself carries their names.
  const db = createMemoryAdapter({ cache_v2: { fixtures: { 2021: { data: [off], ts: 1 } } } });
  const predictions = { 1: { ...LOCKED, ts: 1.7e12 } };
  const services = createServices(db);
  await act(() =>
    render(<HistoryPage user={{ predictions }} services={services} />, document.body),
  );
  await vi.waitFor(() => expect(rows()[0]?.textContent).toContain('Postponed'));
});
