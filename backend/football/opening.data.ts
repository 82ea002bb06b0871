import type { PlanName } from './plans';

/** What the player `demo` made of a match: locked and turned out so, locked, or only chosen. */
export type DemoPick = 'right' | 'wrong' | 'locked' | 'chosen';

export interface OpeningRow {
  /** Kick-off in minutes from the season's first moment. */
  at: number;
  leagueId: number;
  home: string;
  away: string;
  plan?: PlanName;
  stage?: string;
  pick?: DemoPick;
}

const HOUR = 60;
const DAY = 24 * HOUR;

const row = (
  at: number,
  leagueId: number,
  clubs: string,
  plan?: PlanName,
  pick?: DemoPick,
  stage?: string,
): OpeningRow => {
  const [home = '', away = ''] = clubs.split(' ');
  return { at, leagueId, home, away, plan, pick, stage };
};

/** The matches around the first moment: one for each thing that a screen can show. */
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
  row(2 * HOUR, 9005, 'EGY SEN'),
  row(160, 2001, 'RMA MCI', undefined, undefined, 'FINAL'),
  row(190, 2021, 'BHA FUL'),

  // Later
  row(23 * HOUR, 2021, 'LIV ARS'),
  row(26 * HOUR, 9005, 'JPN BRA', 'cancelled'),
  row(5 * DAY, 2021, 'MUN MCI', undefined, 'locked'),
  row(12 * DAY, 2014, 'RMA BAR'),
  row(20 * DAY, 2021, 'NEW SUN'),

  // No result ever came, or no match
  row(-3 * HOUR, 9001, 'ISM SMO', 'lost', 'locked'),
  row(-23 * HOUR, 2021, 'BRE TOT', 'postponed'),

  // Over, and missed by `demo`
  row(-6 * HOUR, 2021, 'WOL CRY'),
  row(-8 * HOUR, 2021, 'BOU BRE'),
  row(-9 * HOUR, 9001, 'CER MOD'),
  row(-14 * HOUR, 9005, 'NGA TUN'),
  row(-16 * HOUR, 2021, 'NFO SUN'),
  row(-19 * HOUR, 2001, 'ATM VIL'),

  // Over, and picked
  row(-115, 2021, 'TOT AVL', 'home', 'right'),
  row(-11 * HOUR, 9001, 'ENP ZED', undefined, 'wrong'),
  row(-13 * HOUR, 2014, 'SEV BET', undefined, 'right'),
  row(-20 * HOUR, 2021, 'WHU BUR', 'home', 'right'),
  row(-21 * HOUR, 2014, 'BAR GIR', undefined, 'wrong'),
  row(-22 * HOUR, 2021, 'EVE LIV', 'away', 'right'),
  row(-25 * HOUR, 2021, 'ARS FUL', 'home', 'right'),
  row(-26 * HOUR, 2021, 'CHE BHA', 'draw', 'right'),
  row(-27 * HOUR, 9001, 'AHL GHZ', undefined, 'right'),
  row(-28 * HOUR, 9001, 'ZAM NBE', undefined, 'wrong'),
  row(-29 * HOUR, 2001, 'NEW ATH', undefined, 'right'),
  row(-30 * HOUR, 9005, 'ENG FRA', undefined, 'wrong'),
  row(-31 * HOUR, 2021, 'LEE WOL', undefined, 'right'),
  row(-32 * HOUR, 9005, 'EGY MAR', undefined, 'right'),
  row(-33 * HOUR, 9001, 'MOD SMO', undefined, 'wrong'),
  row(-34 * HOUR, 2021, 'BUR CRY', undefined, 'right'),
];

/** The match that everybody watches when the season begins. */
export const openingMatch = <T extends { plan?: PlanName }>(matches: readonly T[]): T | undefined =>
  matches.find(({ plan }) => plan === 'full');

/** How many matches a league has at least between two times, in minutes from now. */
export interface FillRow {
  leagueId: number;
  count: number;
  from: number;
  to: number;
}

const fill = (leagueId: number, count: number, from: number, to: number): FillRow => ({
  leagueId,
  count,
  from: from * DAY,
  to: to * DAY,
});

/** Played matches. They keep away from the last day and a half, whose every match has a purpose. */
export const PAST: readonly FillRow[] = [
  fill(2021, 10, -30, -6),
  fill(2021, 8, -6, -1.6),
  fill(2014, 10, -30, -6),
  fill(2014, 8, -6, -1.6),
  fill(2001, 6, -16, -1.6),
  fill(9001, 8, -14, -1.6),
  fill(9005, 4, -20, -1.6),
  fill(9004, 6, -60, -30),
  fill(2002, 6, -6, -0.1),
  fill(2019, 6, -6, -0.1),
];

export const AHEAD: readonly FillRow[] = [
  fill(2021, 10, 1.2, 20),
  fill(2014, 10, 1.2, 20),
  fill(2001, 4, 1.2, 15),
  fill(9001, 6, 1.2, 12),
  fill(9005, 3, 2, 15),
  fill(9004, 4, 20, 40),
  fill(2002, 5, 0.3, 12),
  fill(2019, 5, 0.3, 12),
  fill(9017, 1, 6, 20),
];

/** While the season runs, there is always another kick-off to wait for. */
export const NEXT_KICK_OFF = {
  /** Minutes from now. */
  at: 190,
  every: 40,
  /** One of them by chance; a league named twice comes twice as often. */
  leagues: [2021, 2021, 2014, 2001, 9001, 9001, 9005, 2002, 2019],
} as const;
