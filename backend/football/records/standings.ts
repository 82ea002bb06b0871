/*
 * Builds league tables by joining the fixture list, which tells who plays in which group, with the
 * tally, which tells how those clubs have done so far.
 */
import type { StandingRow } from '../../../src/domain/clubs/footballRecords';
import { difference, newSums, points, ranked } from '../calendar/ranking';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import type { Links } from './links';
import { teamRef } from './matches';
import type { Tally } from './tally';

/** The tables of a competition: one, or one for each group. `season` are all its matches, played or not. */
export const standingsOf = (
  football: Football,
  season: readonly Fixture[],
  { clubs }: Tally,
  links: Links,
): StandingRow[] => {
  const inRounds = season.filter(({ round }) => round !== undefined);
  // A league without groups gives the single entry undefined here, and so one table whose rows
  // carry no `group`.
  const groups = [...new Set(inRounds.map(({ group }) => group))].sort();
  return groups.flatMap(group => {
    const own = inRounds.filter(fixture => fixture.group === group);
    // Unplayed matches count here too, so a club is listed with zeros before its first result.
    const ids = new Set(own.flatMap(({ home, away }) => [home, away]));
    const sums = new Map([...ids].map(id => [id, clubs.get(id) ?? newSums()]));
    return ranked(football, sums).map(([id, row], place) => ({
      position: place + 1,
      team: teamRef(football.club(id), links),
      ...row,
      goalDifference: difference(row),
      points: points(row),
      ...(group ? { group: `Group ${group}` } : {}),
    }));
  });
};
