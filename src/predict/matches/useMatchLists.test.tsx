// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Match } from '../../domain/match/match';
import type { Predictions } from '../../domain/people/user';
import { useMatchLists } from './useMatchLists';

const tomorrow = new Date(Date.now() + 86_400_000).toISOString();
const match = (id: number, status: Match['status']) => ({ id, status, utcDate: tomorrow }) as Match;
const FIXTURES = [match(1, 'TIMED'), match(2, 'TIMED')];

let lists: ReturnType<typeof useMatchLists>;
const Page = ({ matches, predictions }: { matches: Match[]; predictions: Predictions }) => {
  lists = useMatchLists(matches, { predictions });
  return null;
};
const show = (predictions: Predictions, matches = FIXTURES) =>
  act(() => render(<Page matches={matches} predictions={predictions} />, document.body));
const ids = () => lists.sections.flatMap(({ matches }) => matches.map(({ id }) => id));

afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

test('a match that kicks off during its lock keeps its place until the scene is over', () => {
  vi.useFakeTimers();
  const playing = [match(1, 'IN_PLAY'), match(2, 'IN_PLAY')];
  show({ 2: { choice: 'W', isSending: true } });
  show({ 2: { choice: 'W', isSending: true } }, playing);
  show({ 2: { choice: 'W', confirmed: true } }, playing);
  expect(ids()).toEqual([1, 2]);
  expect(lists.sections[0]?.title).not.toBe('Live now');
  act(() => void vi.advanceTimersByTime(5000));
  // Matches with a locked pick come first there.
  expect(ids()).toEqual([2, 1]);
  expect(lists.sections[0]?.title).toBe('Live now');
});

test('while somebody touches the page, a match that kicks off keeps its place, but says so', () => {
  vi.useFakeTimers();
  show({}, []);
  window.dispatchEvent(new Event('pointerdown'));
  show({});
  expect(ids()).toEqual([1, 2]);
  show({}, [match(1, 'TIMED'), match(2, 'IN_PLAY')]);
  expect(ids()).toEqual([1, 2]);
  expect(lists.sections[0]?.matches[1]?.status).toBe('IN_PLAY');
  act(() => void vi.advanceTimersByTime(3000));
  window.dispatchEvent(new Event('pointerdown'));
  act(() => void vi.advanceTimersByTime(3000));
  expect(ids()).toEqual([1, 2]);
  act(() => void vi.advanceTimersByTime(1000));
  expect(ids()).toEqual([2, 1]);
});

test('a match that is locked in the tab of open ones stays until the tab is chosen again', () => {
  show({});
  act(() => lists.setTab('unpredicted'));
  show({ 1: { choice: 'W', confirmed: true } });
  expect(ids()).toEqual([1, 2]);
  expect(lists.counts.unpredicted).toBe(1);
  act(() => lists.setTab('unpredicted'));
  expect(ids()).toEqual([2]);
});
