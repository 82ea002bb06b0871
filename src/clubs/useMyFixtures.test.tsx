// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Match } from '../domain/match/match';
import { type FixturesState, useMyFixtures } from './useMyFixtures';

type OnFixtures = (answer: { matches: Match[]; ts: number | null }) => void;

const match = (id: number, more: object = {}): Match =>
  ({ id, status: 'TIMED', homeTeam: { id: 1 }, awayTeam: { id: 2 }, ...more }) as Match;

/** The open subscriptions by league, and how each is answered. */
let leagues: Map<number, { answer: OnFixtures; fail(error: unknown): void }>;
let sayLive: (matches: Match[]) => void;
const football = {
  subscribeFixtures: (
    id: number | string,
    answer: OnFixtures,
    fail: (error: unknown) => void = () => {},
  ) => {
    leagues.set(Number(id), { answer, fail });
    return () => void leagues.delete(Number(id));
  },
  subscribeLive: (onMatches: (matches: Match[]) => void) => {
    sayLive = onMatches;
    return () => {};
  },
};

let state: FixturesState;
const List = ({ leagueIds, reload }: { leagueIds: number[]; reload?: number }) => {
  state = useMyFixtures(football, leagueIds, reload);
  return null;
};
const show = (leagueIds: number[], reload?: number) =>
  act(() => render(<List leagueIds={leagueIds} reload={reload} />, document.body));
const answer = (league: number, matches: Match[], ts: number | null = 1) =>
  act(() => leagues.get(league)!.answer({ matches, ts }));
const fail = (league: number) => act(() => leagues.get(league)!.fail(new Error('lost')));
const ids = () => state.matches.map(({ id }) => id);

beforeEach(() => {
  leagues = new Map();
});
afterEach(() => act(() => render(null, document.body)));

test('the list is there once every league has answered or failed, in the order of the leagues', () => {
  show([9001, 2021, 2014]);
  expect(state.status).toBe('loading');
  answer(9001, [match(5, { leagueId: 77 })]);
  fail(2014);
  expect(state.status).toBe('loading');
  answer(2021, [match(3), match(1)], 9);
  expect(state).toMatchObject({ status: 'ready', ts: 9 });
  expect(state.matches.map(({ id, leagueId }) => [id, leagueId])).toEqual([
    [3, 2021],
    [1, 2021],
    [5, 77],
  ]);
});

test('only when all fail is there nothing to show, and a late answer mends it', () => {
  show([2021, 2014]);
  answer(2021, [match(1)]);
  fail(2014);
  expect(ids()).toEqual([1]);
  fail(2021);
  expect(state).toEqual({ status: 'error', matches: [], ts: null });
  answer(2021, [match(1), match(2)]);
  expect(ids()).toEqual([1, 2]);
});

test('a goal changes its own match alone', () => {
  const score = (home: number) => ({ fullTime: { home, away: 0 } });
  show([2021]);
  answer(2021, [match(1), match(2)]);
  act(() => sayLive([match(1, { status: 'IN_PLAY', minute: 23, score: score(1) })]));
  const [playing, waiting] = state.matches;
  expect(playing).toMatchObject({ status: 'IN_PLAY', minute: 23, score: score(1) });

  // The server writes the whole league again.
  answer(2021, [match(1, { status: 'IN_PLAY', score: score(1) }), match(2)], 2);
  expect(state.matches[1]).toBe(waiting);
  const before = state.matches;
  answer(2021, [match(1, { status: 'IN_PLAY', score: score(1) }), match(2)], 3);
  expect(state.matches).toBe(before);
});

test('the same leagues are asked once; others, and a retry, start afresh', () => {
  show([2021]);
  answer(2021, [match(1)]);
  const first = leagues.get(2021);
  show([2021]);
  expect(leagues.get(2021)).toBe(first);
  show([2021], 1);
  expect(leagues.get(2021)).not.toBe(first);
  expect(state.status).toBe('loading');
  show([]);
  expect(leagues.size).toBe(0);
  expect(state).toEqual({ status: 'ready', matches: [], ts: null });
});
