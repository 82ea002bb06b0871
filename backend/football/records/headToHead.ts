import { DAY_MS } from '../../../src/domain/base/time';
import type { HeadToHead } from '../../../src/domain/clubs/footballRecords';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { between, randomFor } from '../random';
import { pastScore } from './pastScore';

const YEAR_MS = 365 * DAY_MS;

/** Invented earlier meetings of two clubs, the latest first. Wins are counted for the match's home side. */
export const headToHeadOf = (football: Football, fixture: Fixture): HeadToHead => {
  const home = football.club(fixture.home);
  const away = football.club(fixture.away);
  const random = randomFor(football.seed, 'meetings', home.id, away.id);
  const record: HeadToHead = {
    total: between(random, 5, 12),
    homeWins: 0,
    draws: 0,
    awayWins: 0,
    homeGoals: 0,
    awayGoals: 0,
    matches: [],
  };
  for (let n = 0; n < record.total; n++) {
    const [ours, theirs] = pastScore(random, home, away);
    record.homeGoals += ours;
    record.awayGoals += theirs;
    if (ours > theirs) record.homeWins += 1;
    else if (ours < theirs) record.awayWins += 1;
    else record.draws += 1;
    // Every other time they met at the other club's ground.
    const [one, other, hg, ag] = n % 2 ? [home, away, ours, theirs] : [away, home, theirs, ours];
    const date = fixture.kickOff - YEAR_MS * (0.45 + n * 0.5 + random() * 0.1);
    record.matches.push({
      date: new Date(date).toISOString(),
      home: one.short,
      away: other.short,
      hg,
      ag,
    });
  }
  return record;
};
