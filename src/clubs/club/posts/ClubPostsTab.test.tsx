// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test } from 'vitest';
import type { StandingRow, TeamRecord } from '../../../domain/clubs/footballRecords';
import type { Match } from '../../../domain/match/match';
import type { ScorerStats } from '../useClubData';
import { ClubPostsTab } from './ClubPostsTab';

const HOUR = 3_600_000;
const CLUB = { id: 57, venue: 'Emirates', squad: [{ id: 7 }, { id: 8 }] } as unknown as TeamRecord;
const match = (id: number, hours: number, status = 'TIMED') =>
  ({
    id,
    status,
    utcDate: new Date(Date.now() + hours * HOUR).toISOString(),
    homeTeam: { id: 57, name: 'Arsenal' },
    awayTeam: { id: 61, name: 'Chelsea' },
  }) as Match;

const show = (matches: Match[], row?: object, scorer?: object) =>
  act(() =>
    render(
      <ClubPostsTab
        teamId={57}
        club={CLUB}
        name="Arsenal"
        matches={matches}
        news={[]}
        videos={[]}
        row={(row as StandingRow) ?? null}
        stats={new Map(scorer ? [[7, scorer]] : []) as unknown as ScorerStats}
        isPartial={false}
        onOpen={() => {}}
        onTab={() => {}}
      />,
      document.body,
    ),
  );
const text = () => document.body.textContent;

afterEach(() => {
  act(() => render(null, document.body));
});

test('a match that has begun is still the next one; a postponed one isn’t', () => {
  show([match(1, -2), match(2, 5, 'POSTPONED'), match(3, 30)]);
  expect(text()).toContain('Next match · Kicking off');
  expect(text()).toContain('Emirates');
  expect(document.querySelectorAll('li')).toHaveLength(1);
});

test('a match with a score shows it: an alert of a goal leads here', () => {
  const score = { fullTime: { home: 3, away: 1 } };
  show([{ ...match(1, -1, 'IN_PLAY'), minute: 57, score }]);
  expect(text()).toContain("On now · 57'Arsenal3 – 1Chelsea");
});

test.each([
  [5, '+5'],
  [0, '0'],
  [-3, '-3'],
])('a goal difference of %i reads %s', (goalDifference, shown) => {
  const row = { position: 2, points: 30, playedGames: 15, won: 9, draw: 3, lost: 3 };
  show([], { ...row, goalDifference });
  expect(text()).toContain(
    `2nd with 30 points after 15 games (9W 3D 3L, goal difference ${shown}).`,
  );
});

test.each([
  [{ goals: 1, assists: 0 }, 'Saka leads the club with 1 goal.'],
  [{ goals: 4, assists: 1 }, 'Saka leads the club with 4 goals and 1 assist.'],
  [{ goals: 0, assists: 9 }, 'Nothing posted yet.'],
])('a top scorer with %o', (figures, shown) => {
  show([], undefined, { playerId: 7, name: 'Saka', ...figures });
  expect(text()).toContain(shown);
});
