// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { afterPaint } from '../core/loading/afterPaint';
import type { Match } from '../domain/match/match';
import { MatchSheet } from './MatchSheet';
import { arsenalChelsea } from './match.fixture';
import type { SheetMatches } from './sheet/useSheetReads';

const HOUR = 3_600_000;
const before = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();
const match = arsenalChelsea({ status: 'TIMED', utcDate: before(-24) });
const [home, away] = [match.homeTeam, match.awayTeam];
const other = { id: 1, name: 'Everton' };

const result = (id: number, homeTeam: object, awayTeam: object, h: number, a: number): Match =>
  arsenalChelsea({
    id,
    status: 'FINISHED',
    utcDate: before(id),
    homeTeam: homeTeam as Match['homeTeam'],
    awayTeam: awayTeam as Match['awayTeam'],
    score: { fullTime: { home: h, away: a } },
  });

/** Whatever isn't given fails: half of it by throwing at once. */
const readsOf = (
  found: Partial<Record<keyof SheetMatches, unknown>>,
  subscribeLive?: SheetMatches['subscribeLive'],
): SheetMatches =>
  new Proxy({ subscribeLive } as SheetMatches, {
    get: (live, name: keyof SheetMatches) =>
      name in live
        ? live[name]
        : () => {
            if (name in found) return Promise.resolve(found[name]);
            if (name.length % 2) throw new Error('broken');
            return Promise.reject(new Error('lost'));
          },
  });

let page: HTMLElement;
const show = async (reads: SheetMatches, of = match): Promise<void> => {
  act(() => render(<MatchSheet match={of} matchesRepo={reads} onClose={() => {}} />, page));
  await act(() => new Promise(done => setTimeout(done)));
};
const labels = (selector: string): (string | null)[] =>
  [...page.querySelectorAll(selector)].map(
    element => element.getAttribute('aria-label') ?? element.textContent,
  );
const open = async (tab: string): Promise<void> => {
  act(() => {
    const tabs = [...page.querySelectorAll<HTMLElement>('[role="tab"]')];
    tabs.find(({ textContent }) => textContent === tab)!.click();
  });
  await act(() => new Promise<void>(afterPaint));
};

beforeEach(() => {
  page = document.createElement('div');
  document.body.append(page);
});
afterEach(() => {
  act(() => render(null, page));
  page.remove();
});

test('where nothing can be read, the sheet says so and still leads into the room', async () => {
  await show(readsOf({}));
  expect(labels('[role="tab"]')).toEqual(['Overview', 'Rivalry']);
  expect(page.textContent).toContain('Form and table data for this match is not loaded yet.');
  expect(page.querySelector('a[href="#/room/2021/7"]')).not.toBeNull();
  await open('Rivalry');
  expect(page.textContent).toContain('No earlier meetings loaded for this match yet.');
});

test('each section shows as soon as its data is there', async () => {
  const matches = [result(100, home, other, 2, 0), result(200, away, home, 3, 1)];
  await show(
    readsOf({
      fetchFixtures: { matches },
      fetchStandings: { rows: [{ team: home, position: 3, points: 20, playedGames: 0 }] },
      fetchScorers: [
        { teamId: 57, playerId: 1, name: 'Bukayo Saka', goals: 4, assists: 2 },
        { teamId: 57, playerId: 2, name: 'Kai Havertz', goals: 5, assists: 0 },
      ],
    }),
  );
  expect(labels('[role="tabpanel"] > section')).toEqual(['Form edge', 'Last five', 'Positions']);
  // One win and one defeat against a win.
  expect(page.textContent).toContain('33% – 67%');
  await open('Players');
  expect(labels('[aria-label="Arsenal key players"] li')).toEqual([
    'Kai Havertz5 G',
    'Bukayo Saka4 G · 2 A',
  ]);
  await open('Rivalry');
  expect(labels('[aria-label="Meetings this season"] li')[0]).toContain('Chelsea 3–1 Arsenal');

  await open('Players');
  await show(readsOf({}), { ...match, id: 8 });
  expect(labels('[aria-selected="true"]')).toEqual(['Overview']);
});

test('a goal while the sheet is open shows in its head', async () => {
  const playing = arsenalChelsea({ score: { fullTime: { home: 0, away: 0 } } });
  let onLive: (matches: Match[]) => void = () => {};
  const reads = readsOf({}, listener => {
    onLive = listener;
    return () => {};
  });
  await show(reads, playing);
  act(() => onLive([{ ...playing, score: { fullTime: { home: 1, away: 0 } } }]));
  expect(page.textContent).toContain('1 – 0');
});
