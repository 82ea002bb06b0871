// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import type { Predictions } from '../../domain/people/user';
import { useMatchLists } from './useMatchLists';

const tomorrow = new Date(Date.now() + 86_400_000).toISOString();
const FIXTURES = [1, 2].map(id => ({ id, status: 'TIMED', utcDate: tomorrow }) as Match);

let lists: ReturnType<typeof useMatchLists>;
const Page = ({ predictions }: { predictions: Predictions }) => {
  lists = useMatchLists(FIXTURES, { predictions });
  return null;
};
const show = (predictions: Predictions) =>
  act(() => render(<Page predictions={predictions} />, document.body));
const ids = () => lists.sections.flatMap(({ matches }) => matches.map(({ id }) => id));

test('a match that is locked in the tab of open ones stays until the tab is chosen again', () => {
  show({});
  act(() => lists.setTab('unpredicted'));
  show({ 1: { choice: 'W', confirmed: true } });
  expect(ids()).toEqual([1, 2]);
  expect(lists.counts.unpredicted).toBe(1);
  act(() => lists.setTab('unpredicted'));
  expect(ids()).toEqual([2]);
});
