import type { PlanName } from '../plans';

/** What became of the player `demo`'s pick for a match: right or wrong, locked, or only chosen. */
export type DemoPick = 'right' | 'wrong' | 'locked' | 'chosen';

/**
 * Minutes from the season's first moment, or: lately, at the league's own hours and over within a day; in the evening
 * of the next day, or of the one after it.
 */
type When = number | 'lately' | 'tomorrow' | 'in two days';

export interface OpeningRow {
  at: When;
  leagueId: number;
  home: string;
  away: string;
  plan?: PlanName | 'put off';
  pick?: DemoPick;
}

const HOUR = 60;

const row = (
  at: When,
  leagueId: number,
  clubs: string,
  plan?: OpeningRow['plan'],
  pick?: DemoPick,
): OpeningRow => {
  const [home = '', away = ''] = clubs.split(' ');
  return { at, leagueId, home, away, plan, pick };
};

/** The matches around the first moment: one for each thing that a screen can show. No club plays twice. */
// biome-ignore format: one match a line
export const OPENING: readonly OpeningRow[] = [
  // Playing
  row(-65, 2021, 'LIV MUN', 'full', 'locked'),
  row(-55, 2021, 'NEW LEE', 'level', 'locked'),
  row(-10, 9001, 'PYR MAS', 'late', 'locked'),

  // Soon: the first five can be picked quickly, the sixth is too far away
  row(20, 2014, 'BAR VAL', 'goals'),
  row(35, 2021, 'ARS CHE', 'goals'),
  row(75, 9001, 'AHL ZAM', 'goals', 'chosen'),
  row(2 * HOUR, 2001, 'B04 MIL'),
  row(160, 2001, 'RMA MCI'),
  row(190, 2021, 'BHA FUL'),

  // Later
  row(23 * HOUR, 2001, 'FCB INT'),
  row('tomorrow', 9001, 'PHA GOU'),
  row('in two days', 9001, 'MOK KAH'),

  // No result yet, or no match
  row(-3 * HOUR, 9001, 'ISM SMO', 'lost', 'locked'),
  row('lately', 2021, 'BRE MCI', 'put off'),

  // Over, and missed by `demo`
  row('lately', 2021, 'WOL CRY'),
  row('lately', 2021, 'BOU NFO'),
  row('lately', 2021, 'EVE SUN'),
  row('lately', 9001, 'CER MOD'),
  row('lately', 9001, 'GHZ NBE'),
  row('lately', 2001, 'BVB NAP'),

  // Over, and picked
  row(-115, 2021, 'TOT AVL', 'home', 'right'),
  row('lately', 9001, 'ENP ZED', undefined, 'wrong'),
  row('lately', 2021, 'WHU BUR', 'home', 'right'),
  row('lately', 9001, 'ITI GSH', undefined, 'wrong'),
  row('lately', 2001, 'RBL JUV', 'away', 'right'),
  row('lately', 2014, 'SEV BET', undefined, 'right'),
  row('lately', 2002, 'SGE VFB', undefined, 'right'),
  row('lately', 2002, 'BMG SVW', undefined, 'wrong'),
  row('lately', 2002, 'WOB KOE', undefined, 'right'),
  row('lately', 2002, 'SCF MAI', undefined, 'right'),
  row('lately', 2019, 'ATA FIO', undefined, 'wrong'),
  row('lately', 2019, 'BOL TOR', undefined, 'right'),
  row('lately', 2019, 'COM GEN', undefined, 'right'),
  row('lately', 2019, 'UDI CAG', undefined, 'wrong'),
  row('lately', 2019, 'PAR LEC', undefined, 'right'),
];

/** The groups of a cup that these matches belong to. */
export const OPENING_GROUPS: Readonly<Record<number, readonly string[]>> = {
  2001: ['RMA MCI B04 MIL', 'BAR LIV FCB INT', 'ATM ARS BVB NAP', 'VIL CHE RBL JUV'],
};

/** This match comes within the next rounds of its league. */
export const BIG_MATCH = { leagueId: 2021, home: 'LIV', away: 'ARS', rounds: 3 } as const;

/** The match that everybody watches when the season begins. */
export const openingMatch = <T extends { plan?: string }>(matches: readonly T[]): T | undefined =>
  matches.find(({ plan }) => plan === 'full');
