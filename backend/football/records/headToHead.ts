import { DAY_MS } from '../../../src/domain/base/time';
import type { HeadToHead } from '../../../src/domain/clubs/footballRecords';
import type { Club } from '../clubs';
import { STRENGTH_SCALE } from '../draft';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { between, countOf, randomFor } from '../random';
import { isOver } from '../state';

const YEAR_MS = 365 * DAY_MS;
const GOALS = 1.35;
/** How long before the first season's first match two sides last met. */
const PAUSE_MS = 100 * DAY_MS;

interface Encounter {
  date: number;
  home: Club;
  away: Club;
  hg: number;
  ag: number;
}

/** Invented meetings from before the first season: a pair always has the same ones, whichever side is at home now. */
const earlier = (football: Football, one: Club, other: Club, before: number): Encounter[] => {
  const random = randomFor(football.seed, 'meetings', one.id, other.id);
  const edge = (one.strength - other.strength) / STRENGTH_SCALE;
  return Array.from({ length: between(random, 4, 10) }, (_, n) => {
    const goals = [
      countOf(random, GOALS * Math.exp(edge)),
      countOf(random, GOALS * Math.exp(-edge)),
    ] as const;
    const date = before - PAUSE_MS - YEAR_MS * (n * 0.5 + random() * 0.2);
    // Every other meeting was at the other side's ground.
    return n % 2
      ? { date, home: other, away: one, hg: goals[1], ag: goals[0] }
      : { date, home: one, away: other, hg: goals[0], ag: goals[1] };
  });
};

/** All meetings of two clubs before a match, the latest first. Wins are counted for the match's home side. */
export const headToHeadOf = (
  football: Football,
  fixtures: readonly Fixture[],
  { home, away, kickOff }: Fixture,
  now: number,
): HeadToHead => {
  const [one, other] = [Math.min(home, away), Math.max(home, away)].map(football.club) as [
    Club,
    Club,
  ];
  const recent = fixtures
    .filter(
      fixture =>
        Math.min(fixture.home, fixture.away) === one.id &&
        Math.max(fixture.home, fixture.away) === other.id &&
        fixture.kickOff < kickOff &&
        isOver(football, fixture, now),
    )
    .map((fixture): Encounter => {
      const { fullTime } = football.result(fixture);
      return {
        date: fixture.kickOff,
        home: football.club(fixture.home),
        away: football.club(fixture.away),
        hg: fullTime.home,
        ag: fullTime.away,
      };
    });
  const [first] = fixtures;
  const all = [...recent, ...earlier(football, one, other, first!.kickOff)].sort(
    (a, b) => b.date - a.date,
  );
  const record: HeadToHead = {
    total: all.length,
    homeWins: 0,
    draws: 0,
    awayWins: 0,
    homeGoals: 0,
    awayGoals: 0,
    matches: all.map(({ date, home: host, away: guest, hg, ag }) => ({
      date: new Date(date).toISOString(),
      home: host.short,
      away: guest.short,
      hg,
      ag,
    })),
  };
  for (const { home: host, hg, ag } of all) {
    const [ours, theirs] = host.id === home ? [hg, ag] : [ag, hg];
    record.homeGoals += ours;
    record.awayGoals += theirs;
    if (ours > theirs) record.homeWins += 1;
    else if (ours < theirs) record.awayWins += 1;
    else record.draws += 1;
  }
  return record;
};
