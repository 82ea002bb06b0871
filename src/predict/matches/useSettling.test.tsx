// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import type { Predictions } from '../../domain/people/user';
import { nudgeBoardRebuild } from '../nudgeBoardRebuild';
import { useSettling } from './useSettling';

const over = (id: number, leagueId: number): Match =>
  ({
    id,
    leagueId,
    status: 'FINISHED',
    score: { fullTime: { home: 2, away: 1 } },
  }) as Match;

const football = {
  fetchFixtures: vi.fn(async (id: number | string) => ({
    matches: id === 2014 ? [over(2, 2014)] : [],
    ts: 1,
  })),
};
const settle = vi.fn();
const post = vi.fn(async () => new Response());

const show = (predictions: Predictions) => {
  const shown = { status: 'ready', matches: [over(1, 2021)], ts: 1 } as const;
  const fixtures = { ...shown, matches: [...shown.matches] };
  const Page = () => {
    useSettling(football, fixtures, [2021], { player: { predictions }, settle });
    return null;
  };
  return act(async () => render(<Page />, document.body));
};

beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('fetch', post);
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.unstubAllGlobals();
});

const LOCKED = { confirmed: true, choice: 'W' } as const;

test('results show before the server has them, also those of leagues that were left', async () => {
  await show({ 1: { ...LOCKED, leagueId: 2021 }, 2: { ...LOCKED, choice: 'D', leagueId: 2014 } });
  expect(football.fetchFixtures.mock.calls).toEqual([[2014]]);
  await vi.waitFor(() =>
    expect(settle).toHaveBeenCalledWith({
      1: { result: 'correct', score: '2-1', ppEarned: 2 },
      2: { result: 'wrong', score: '2-1' },
    }),
  );
  expect(post).toHaveBeenCalledWith('/api/board', { method: 'POST' });
  // Settling again soon does not bother the server.
  expect(nudgeBoardRebuild()).toBe(false);
  expect(nudgeBoardRebuild({ now: Date.now() + 121_000 })).toBe(true);
});

test('a pick that names no league is looked for in all of them', async () => {
  await show({ 2: LOCKED });
  expect(football.fetchFixtures).toHaveBeenCalledTimes(ACTIVE_LEAGUES.length);
  await vi.waitFor(() =>
    expect(settle).toHaveBeenCalledWith({ 2: expect.objectContaining({ result: 'correct' }) }),
  );
});
