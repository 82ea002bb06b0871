import type { Services } from '../../core/services';
import { HOUR_MS } from '../../domain/base/time';
import type { Match, TeamRef } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';

const team = (id: number, name: string, short = name): TeamRef => ({
  id,
  name,
  short,
  shortName: short,
});

type Sample = readonly [
  id: string,
  /** Hours to the kick-off. */
  inHours: number,
  leagueId: number,
  homeTeam: TeamRef,
  awayTeam: TeamRef,
  competition: string,
];

const LIVERPOOL = team(64, 'Liverpool FC', 'Liverpool');

const SAMPLES: readonly Sample[] = [
  [
    'lab-derby',
    30,
    39,
    LIVERPOOL,
    team(66, 'Manchester United FC', 'Man United'),
    'Sample · Derby',
  ],
  ['lab-cairo', 52, 9001, team(9101, 'Al Ahly'), team(9102, 'Zamalek'), 'Sample · Cairo derby'],
  [
    'lab-plain',
    76,
    39,
    team(61, 'Chelsea FC', 'Chelsea'),
    team(73, 'Tottenham Hotspur FC', 'Tottenham'),
    'Sample · Ordinary match',
  ],
];

const sampleMatch = (
  [id, inHours, leagueId, homeTeam, awayTeam, competition]: Sample,
  now: number,
): Match => ({
  id,
  leagueId,
  status: 'SCHEDULED',
  utcDate: new Date(now + inHours * HOUR_MS).toISOString(),
  competition: { id: leagueId, name: competition },
  homeTeam,
  awayTeam,
});

/** Invented matches to try cards with; their kick-offs are counted from now. */
export const labMatches = (now: number): Match[] => SAMPLES.map(row => sampleMatch(row, now));

/** Where the sample clubs really play. */
const LEAGUE_IDS = [2021, 9001];

/** Club's name -> its crest, from the season's own matches. */
export type Crests = ReadonlyMap<string, string | undefined>;

export const fetchCrests = async (repo: Pick<Services['matches'], 'fetchFixtures'>) => {
  const leagues = await Promise.all(LEAGUE_IDS.map(id => repo.fetchFixtures(id)));
  const teams = leagues.flatMap(({ matches }) =>
    matches.flatMap(({ homeTeam, awayTeam }) => [homeTeam, awayTeam]),
  );
  return new Map(teams.map(team => [teamShortName(team), team.crest]));
};

export const withCrests = (match: Match, crests: Crests | undefined): Match => {
  const dressed = (team: TeamRef): TeamRef => ({
    ...team,
    crest: crests?.get(teamShortName(team)),
  });
  return { ...match, homeTeam: dressed(match.homeTeam), awayTeam: dressed(match.awayTeam) };
};

/** For the preview while no real match is known. */
export const SAMPLE_PREVIEW_MATCH = sampleMatch(
  ['sample', 52, 39, LIVERPOOL, team(57, 'Arsenal FC', 'Arsenal'), 'Preview match'],
  Date.now(),
);

export const isSample = ({ id }: Match): boolean => /^(?:sample$|lab-)/.test(String(id));

export const namesOf = ({ homeTeam, awayTeam }: Match): string =>
  `${teamShortName(homeTeam)} vs ${teamShortName(awayTeam)}`;
