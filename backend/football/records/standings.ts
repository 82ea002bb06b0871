import type { StandingRow } from '../../../src/domain/clubs/footballRecords';
import { clubsOf, TABLELESS } from '../clubs';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { scoreAt } from '../script';
import { addMatch, earlierRounds, type Sums } from './earlierRounds';
import type { Links } from './links';
import { teamRef } from './matches';

const NATIONS_LEAGUE = 9004;
const GROUPS = ['Group A1', 'Group A2'] as const;

const points = ({ won, draw }: Sums): number => 3 * won + draw;
const difference = ({ goalsFor, goalsAgainst }: Sums): number => goalsFor - goalsAgainst;

/** The table of a league after these finished matches; in the Nations League one for each group. */
export const standingsOf = (
  football: Football,
  leagueId: number,
  finished: readonly Fixture[],
  links: Links,
): StandingRow[] => {
  if (TABLELESS.includes(leagueId)) return [];
  const clubs = clubsOf(leagueId);
  const earlier = earlierRounds(football, leagueId);
  const sums = new Map(clubs.map(({ id }) => [id, { ...earlier.get(id)!.sums }]));
  for (const fixture of finished) {
    const script = football.script(fixture);
    const { home, away } = scoreAt(script.plays, script.length);
    addMatch(sums.get(fixture.home)!, home, away);
    addMatch(sums.get(fixture.away)!, away, home);
  }
  const groups = leagueId === NATIONS_LEAGUE ? GROUPS : [undefined];
  const size = clubs.length / groups.length;
  return groups.flatMap((group, place) =>
    clubs
      .slice(place * size, (place + 1) * size)
      .map(club => ({ club, row: sums.get(club.id)! }))
      .sort(
        (a, b) =>
          points(b.row) - points(a.row) ||
          difference(b.row) - difference(a.row) ||
          b.row.goalsFor - a.row.goalsFor ||
          a.club.short.localeCompare(b.club.short),
      )
      .map(({ club, row }, position) => ({
        position: position + 1,
        team: teamRef(club, links),
        ...row,
        goalDifference: difference(row),
        points: points(row),
        ...(group ? { group } : {}),
      })),
  );
};
