import type { Services } from '../../core/services';
import { isRecord } from '../../domain/base/isRecord';
import {
  applyClubFacts,
  type ClubFacts,
  factsCompleteness,
  missingFacts,
} from '../../domain/clubs/clubFacts';
import type { Team } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';
import { teamsIn } from '../../domain/match/teamsIn';

type Football = Pick<Services['matches'], 'fetchFixtures' | 'fetchTeam'>;

interface LeagueClub {
  id: string;
  name: string;
  crest?: string | null;
  /** What the feeds say; null when that couldn't be read. */
  data: Partial<Team> | null;
}

/** Some feeds keep a club's details in a part of their own. */
const clubDetails = (team: object | null): Partial<Team> => {
  const club = (team as { club?: unknown } | null)?.club;
  return (isRecord(club) ? club : (team ?? {})) as Partial<Team>;
};

export const readLeagueClubs = async (
  football: Football,
  leagueId: number,
): Promise<LeagueClub[]> => {
  const { matches } = await football.fetchFixtures(leagueId);
  return Promise.all(
    teamsIn(matches).map(async team => ({
      id: String(team.id),
      name: teamShortName(team),
      crest: team.crest,
      data: await football.fetchTeam(String(team.id)).then(clubDetails, () => null),
    })),
  );
};

export interface ClubRow extends LeagueClub {
  /** What helpers typed. */
  facts: ClubFacts | undefined;
  /** What everybody sees: the feeds' data with the typed facts in place. */
  club: Partial<Team>;
  percent: number;
  missing: ReturnType<typeof missingFacts>;
}

/** The clubs with the most to fill in come first. */
export const clubRows = (
  clubs: readonly LeagueClub[],
  typed: Readonly<Record<string, ClubFacts>>,
): ClubRow[] =>
  clubs
    .map(each => {
      const facts = typed[each.id];
      const club = applyClubFacts(each.data ?? {}, facts);
      return {
        ...each,
        facts,
        club,
        percent: factsCompleteness(club),
        missing: missingFacts(club),
      };
    })
    .sort((a, b) => a.percent - b.percent || a.name.localeCompare(b.name));
