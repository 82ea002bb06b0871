import { expect, test } from 'vitest';
import { firstSeason } from '../calendar/season';
import { clubOfCode } from '../clubs';
import { createFootball } from '../football';
import { createLinks } from './links';
import { newsOf } from './news';

const NOW = Date.parse('2027-01-02T12:00:00Z');
const DAY = 86_400_000;

const football = createFootball(1);
const world = { football, fixtures: firstSeason(football, NOW), links: createLinks('') };

test.each(['LIV', 'AHL', 'GIR'])('%s: a headline stays as it was written', code => {
  const papers = Array.from({ length: 21 }, (_, day) =>
    newsOf(world, clubOfCode(code), NOW + day * DAY),
  );
  for (const [day, paper] of papers.slice(1).entries()) {
    const before = papers[day]!;
    const again = paper.filter(({ link }) => before.some(item => item.link === link));
    expect(again.length).toBeGreaterThan(0);
    expect(before).toEqual(expect.arrayContaining(again));
    expect(new Set(paper.map(({ title }) => title)).size).toBe(paper.length);
  }
});
