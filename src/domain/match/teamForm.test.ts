/*
 * Tests a club's form and its sums on one small season written as text, with club 1 as the club in
 * question.
 */
import { expect, test } from 'vitest';
import type { Match } from './match';
import { formSummary, teamForm } from './teamForm';

/** "1-2 3:0" = club 1 beat club 2 by 3:0; each match a day after the one before. */
const season = (...lines: string[]): Match[] =>
  lines.map((line, day) => {
    // Home id, away id, home goals, away goals; the hyphen and the colon only separate them.
    const [home, away, h, a] = line.match(/\d+/g)!.map(Number) as [number, number, number, number];
    return {
      id: day + 1,
      leagueId: 2021,
      utcDate: new Date(Date.UTC(2026, 7, 1 + day)).toISOString(),
      status: line.endsWith('live') ? 'IN_PLAY' : 'FINISHED',
      homeTeam: { id: home, name: `Club ${home}` },
      awayTeam: { id: away, name: `Club ${away}` },
      score: { fullTime: { home: h, away: a } },
    };
  });

/**
 * Club 1 wins, draws, sits out, loses, and is still playing on the fifth day, which must not
 * count.
 */
const matches = season('1-2 3:0', '3-1 2:2', '2-3 1:0', '4-1 1:0', '1-3 5:1 live');
const brief = (form: ReturnType<typeof teamForm>) =>
  form.map(({ result, gf, ga, home, opp }) => `${result} ${gf}:${ga} ${home ? 'v' : 'at'} ${opp}`);

test.each([
  [{}, ['L 0:1 at Club 4', 'D 2:2 at Club 3', 'W 3:0 v Club 2']],
  [{ n: 1 }, ['L 0:1 at Club 4']],
  [{ venue: 'home' as const }, ['W 3:0 v Club 2']],
  [{ before: Date.UTC(2026, 7, 2) }, ['W 3:0 v Club 2']],
])('form of club 1 with %j', (options, expected) => {
  // `before` is exclusive: the match that kicks off exactly then is left out.
  expect(brief(teamForm(matches, 1, options))).toEqual(expected);
});

test('the sums of a form', () => {
  // The id is text here and a number in the matches. Goals are 3+2+0 and 0+2+1, points 3+1+0.
  expect(formSummary(teamForm(matches, '1'))).toEqual({
    played: 3,
    w: 1,
    d: 1,
    l: 1,
    gf: 5,
    ga: 3,
    points: 4,
    cleanSheets: 1,
  });
});
