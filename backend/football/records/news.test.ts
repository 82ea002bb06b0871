/*
 * Runs the news over one generated season and checks what readers would notice over time:
 * headlines keep their words from day to day, the usual ones don't repeat under another link, and
 * a title stays in the papers for two weeks. The world is built once from a fixed seed and shared
 * by all tests, so a failure can be repeated.
 */
import { expect, test } from 'vitest';
import { finalOrder } from '../calendar/ranking';
import { firstSeason } from '../calendar/season';
import { clubOfCode } from '../clubs';
import { createFootball } from '../football';
import { createLinks } from './links';
import { newsOf } from './news';
import { recapOf } from './notes';
import { winnerOf } from './titles';

const NOW = Date.parse('2027-01-02T12:00:00Z');
const DAY = 86_400_000;

const football = createFootball(1);
const world = { football, fixtures: firstSeason(football, NOW), links: createLinks('') };

test.each(['LIV', 'AHL', 'GIR'])('%s: a headline stays as it was written', code => {
  const papers = Array.from({ length: 21 }, (_, day) =>
    newsOf(world, clubOfCode(code), NOW + day * DAY),
  );
  // The index counts from the second paper, so papers[day] is the paper of the day before.
  for (const [day, paper] of papers.slice(1).entries()) {
    const before = papers[day]!;
    const again = paper.filter(({ link }) => before.some(item => item.link === link));
    // Without this, the next check would pass even if no headline lasted overnight.
    expect(again.length).toBeGreaterThan(0);
    expect(before).toEqual(expect.arrayContaining(again));
    expect(new Set(paper.map(({ title }) => title)).size).toBe(paper.length);
  }
});

test('a headline comes back with another name, and not soon', () => {
  for (const code of ['LIV', 'AHL', 'GIR']) {
    const seen = new Map<string, string>();
    for (let day = 0; day < 90; day++) {
      const paper = newsOf(world, clubOfCode(code), NOW + day * DAY);
      for (const { title, link } of paper.filter(item => item.link.includes('usual'))) {
        // A title may be seen again on later days, but only as the same story, under the link it
        // had first.
        expect(seen.get(title) ?? link, title).toBe(link);
        seen.set(title, link);
      }
    }
  }
});

test('a side that has won something is in the papers for two weeks', () => {
  const final = world.fixtures.find(
    ({ leagueId, stage }) => leagueId === 2001 && stage === 'FINAL',
  )!;
  const league = world.fixtures.filter(({ leagueId }) => leagueId === 2021);
  const table = finalOrder(football, league)[0]!;
  // A final is won by the winner of one match, a league by the first of the finished table, so
  // each needs its own way to the winner.
  for (const [last, winner, words] of [
    [final, winnerOf(football, final), /Champions League/],
    [league.at(-1)!, table, /Premier League/],
  ] as const) {
    const isTold = (now: number): boolean =>
      newsOf(world, football.club(winner), now).some(({ title }) => words.test(title));
    // Counted from the kick-off of the deciding match: at that moment nothing is won yet, and day
    // 15 is past the two weeks.
    const days = [0, 1, 13, 15].map(day => isTold(last.kickOff + day * DAY));
    expect(days).toEqual([false, true, true, false]);
  }
  expect(recapOf(football, final).text).toMatch(/ won the Champions League\. /);
});
