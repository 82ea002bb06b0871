/*
 * Sorts free-text statistics into possession, key figures and titled groups. Unusable rows go
 * first, then possession and the key figures are picked out, and whatever remains is placed by
 * STAT_GROUPS. The same patterns serve findStat, which looks through the key figures before the
 * groups and doesn't see possession.
 */
import type { StatLine } from '../../domain/clubs/footballRecords';

const ON_TARGET = /on target|on goal/i;
/**
 * The anchors make "Shots" match but not "Shots off target", which would otherwise pass for the
 * total.
 */
const TOTAL_SHOTS = /^(?:total )?shots?$|shot attempts|total shots/i;
const CORNERS = /corner/i;
const FOULS = /foul/i;

/** Labels are free text: the words in them decide a row's group, and its place there. */
export const STAT_GROUPS: readonly (readonly [title: string, tests: readonly RegExp[]])[] = [
  [
    'Shots',
    [ON_TARGET, TOTAL_SHOTS, /off target|wide/i, /block/i, /big chance/i, /woodwork|post|bar/i],
  ],
  [
    'Passing',
    [
      /pass.*(?:%|pct|acc)|pass(?:es)? complet|accurate pass/i,
      /^pass(?:es)?$|total pass/i,
      /cross/i,
      /long ball/i,
      /key pass/i,
    ],
  ],
  ['Attack', [CORNERS, /offside/i, /dribble|take[- ]?on/i, /touches/i]],
  ['Defending', [/tackle/i, /intercept/i, /clearance/i, /save/i, /duel|won/i]],
  ['Discipline', [FOULS, /yellow/i, /red/i]],
];
const MORE = 'More';

/**
 * The order counts twice: it is the order in which key figures are shown, and matchStory takes the
 * patterns by position.
 */
export const KEY_STAT_PATTERNS = [ON_TARGET, TOTAL_SHOTS, CORNERS, FOULS] as const;

export interface GroupedStats {
  possession: { home: number; away: number; homeText: string; awayText: string } | null;
  key: StatLine[];
  groups: { title: string; rows: StatLine[] }[];
  /** Usable rows, possession included. */
  total: number;
}

/** "55%" counts 55; what doesn't begin with a number counts 0. */
export const statValue = (value: unknown): number => Number.parseFloat(String(value ?? '')) || 0;

const isPossession = ({ label }: StatLine): boolean => /possession/i.test(label);

/**
 * The first group with a fitting test wins, so the order of groups matters: "Fouls won" lands in
 * Defending through "won" before Discipline is tried.
 */
const placeOf = ({ label }: StatLine): [title: string, place: number] => {
  for (const [title, tests] of STAT_GROUPS) {
    const place = tests.findIndex(test => test.test(label));
    if (place >= 0) return [title, place];
  }
  return [MORE, 0];
};

const possessionOf = (row: StatLine | undefined): GroupedStats['possession'] =>
  row
    ? {
        home: statValue(row.home),
        away: statValue(row.away),
        homeText: String(row.home),
        awayText: String(row.away),
      }
    : null;

/** Sorts a match's figures: possession, the four that matter most, and the rest by group. */
export const groupMatchStats = (stats: unknown): GroupedStats => {
  // A row needs a label and a sum above 0, so 0 against 0 is dropped, as are values that aren't
  // numbers. Anything but an array counts as no rows.
  const rows = (Array.isArray(stats) ? (stats as StatLine[]) : []).filter(
    row => row?.label && statValue(row.home) + statValue(row.away) > 0,
  );
  const possession = rows.find(isPossession);
  const key: StatLine[] = [];
  for (const pattern of KEY_STAT_PATTERNS) {
    // Rows already taken are skipped, so one label that fits two patterns can't fill two key
    // places.
    const row = rows.find(
      each => each !== possession && !key.includes(each) && pattern.test(each.label),
    );
    if (row) key.push(row);
  }
  // Places are compared across groups here, which does no harm, as the rows are split by title
  // afterwards. The sort is stable, so rows with equal places keep their given order.
  const rest = rows
    .filter(row => row !== possession && !key.includes(row))
    .map(row => ({ row, place: placeOf(row) }))
    .sort((a, b) => a.place[1] - b.place[1]);
  const titles = [...STAT_GROUPS.map(([title]) => title), MORE];
  const groups = titles
    .map(title => ({
      title,
      rows: rest.filter(({ place }) => place[0] === title).map(({ row }) => row),
    }))
    .filter(group => group.rows.length > 0);
  return { possession: possessionOf(possession), key, groups, total: rows.length };
};

/** The first row whose label fits the pattern, in whichever group it is. */
export const findStat = ({ key, groups }: GroupedStats, pattern: RegExp): StatLine | undefined =>
  [...key, ...groups.flatMap(({ rows }) => rows)].find(({ label }) => pattern.test(label));
