// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test } from 'vitest';
import type { Match } from '../domain/match/match';
import { FixtureRow, LeagueChips } from './LeagueChips';

const HOUR = 3_600_000;
/**
 * Draws a row whose match began an hour ago, unless the changes say otherwise, and returns the
 * text of the span right after the first club link: the middle cell.
 */
const when = (changes: object): string => {
  const match = {
    id: 1,
    utcDate: new Date(Date.now() - HOUR).toISOString(),
    homeTeam: { id: 57, name: 'Arsenal' },
    awayTeam: { id: 61, name: 'Chelsea' },
    ...changes,
  } as Match;
  act(() => render(<FixtureRow match={match} />, document.body));
  return document.querySelector('a + span')!.textContent!;
};
const score = { fullTime: { home: 1, away: 0 } };

afterEach(() => {
  act(() => render(null, document.body));
});

// The parts of the cell are separate elements, so their texts join without a space: "1 – 0" and
// "FT" read as "1 – 0FT". Without a full-time score, the kick-off time takes its place.
test.each([
  ['live', { status: 'IN_PLAY', minute: 50, score }, /^1 – 0LIVE 50'$/],
  ['over', { status: 'FINISHED', score }, /^1 – 0FT$/],
  ['over without a score', { status: 'FINISHED' }, /\d:\d\d.*FT$/],
  ['postponed', { status: 'POSTPONED' }, /\d:\d\d.*Postponed$/],
  ['ahead', { status: 'TIMED', utcDate: '2099-01-01T12:00:00Z' }, /\d:\d\d(?!.*(LIVE|FT))/],
])('a match that is %s', (_, changes, text) => {
  expect(when(changes)).toMatch(text);
});

// La Liga (2014) is passed first, yet Premier League (2021) must be drawn first.
test('leagues keep the order of the menu', () => {
  act(() =>
    render(<LeagueChips value={2014} onChange={() => {}} only={[2014, 2021]} />, document.body),
  );
  const tabs = [...document.querySelectorAll('[role=tab]')];
  expect(tabs.map(tab => [tab.textContent, tab.getAttribute('aria-selected')])).toEqual([
    ['Premier League', 'false'],
    ['La Liga', 'true'],
  ]);
});
