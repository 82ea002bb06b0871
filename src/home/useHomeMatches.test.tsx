// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import type { Services } from '../core/services';
import { myLeagues } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { useHomeMatches } from './useHomeMatches';

const football = {
  subscribeFixtures: (id: number, tell: (answer: object) => void) => {
    tell({ matches: [{ id, leagueId: id, status: 'IN_PLAY' } as Match], ts: 1 });
    return () => {};
  },
  subscribeLive: () => () => {},
} as unknown as Services['matches'];

test('matches come in the order of the person’s leagues, not of their numbers', () => {
  const user = { leagues: [2014, 2021] };
  let shown: Match[] | undefined;
  const Page = () => {
    shown = useHomeMatches(football, user);
    return null;
  };
  act(() => render(<Page />, document.createElement('div')));
  expect(shown?.map(({ id }) => id)).toEqual(myLeagues(user));
  expect(shown?.[0]?.id).toBe(2021);
});
