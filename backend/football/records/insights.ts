/*
 * Turns the script of a match into the figures shown after it: grouped statistics, a shot list, a
 * pressure graph, incidents and the best player of each side. The statistics are taken at the
 * script's full length, and the rest is derived from the same list of plays, without looking at
 * the time. The tables at the top decide how much each kind of play counts; a kind that is missing
 * there counts as zero for pressure and ratings. Nothing is stored between calls.
 */
import type { MatchStats } from '../../../src/domain/clubs/footballRecords';
import type { Side } from '../../../src/domain/match/match';
import type { PlayKind } from '../draft';
import type { Play, Script } from '../script';
import { isGoal, isShot, type StatRow, statisticsOf } from './statistics';

type Insights = Omit<MatchStats, 'ts'>;

/**
 * Labels have to match those of the statistics rows letter for letter, because a label without a
 * row is dropped silently. Within a group the items keep the order of the rows, not the order
 * given here.
 */
const GROUPS: readonly [title: string, labels: readonly string[]][] = [
  ['Match overview', ['Possession', 'Total shots', 'Corners', 'Fouls', 'Passes']],
  ['Shots', ['Shots on target', 'Shots off target', 'Blocked shots', 'Saves']],
  ['Discipline', ['Offsides', 'Yellow cards', 'Red cards']],
];

/**
 * Every kind that passes isShot needs an entry here, since the lookup below takes it for granted.
 */
const OUTCOMES: { readonly [kind in PlayKind]?: MatchStats['shots'][number]['k'] } = {
  goal: 'goal',
  pen: 'goal',
  save: 'save',
  miss: 'miss',
  block: 'block',
  post: 'post',
};

/** How much a play says about who is on top; a side that fouls is under pressure. */
const PRESSURE: { readonly [kind in PlayKind]?: number } = {
  goal: 30,
  pen: 30,
  save: 22,
  post: 22,
  annulled: 14,
  miss: 14,
  block: 12,
  corner: 10,
  chat: 8,
  foul: -4,
};
/**
 * Keeps a busy spell within the scale: four home goals close together would add up to 120 and are
 * cut to 90.
 */
const MOST_PRESSURE = 90;
const GRAPH_STEP = 3;
/**
 * Minutes to both sides. It is wider than a graph step, so one play shapes several points: a
 * corner in minute 30 counts at 27, 30 and 33.
 */
const PRESSURE_REACH = 4;

const STARTING_RATING = 6.6;
const MERITS: { readonly [kind in PlayKind]?: number } = {
  goal: 1.1,
  pen: 0.8,
  save: 0.25,
  yellow: -0.4,
  red: -1.5,
  og: -1,
};
const ASSIST_MERIT = 0.7;

const sideNumber = (side: Side): 0 | 1 => (side === 'home' ? 0 : 1);

/**
 * The value is kept as text to show and as a number to compare; parseFloat ignores whatever
 * follows the leading number.
 */
const groupOf = ([g, labels]: (typeof GROUPS)[number], rows: readonly StatRow[]) => ({
  g,
  items: rows
    .filter(({ label }) => labels.includes(label))
    .map(({ label: n, home, away }) => ({
      n,
      h: String(home),
      a: String(away),
      hv: Number.parseFloat(String(home)),
      av: Number.parseFloat(String(away)),
    })),
});

/**
 * Above zero the home side is on top, below zero the away side. A home goal and an away corner
 * within reach give 30 - 10 = 20, and a home foul moves the sum 4 towards the away side.
 */
const pressureAt = (plays: readonly Play[], minute: number): number => {
  const sum = plays
    .filter(({ min }) => Math.abs(min - minute) <= PRESSURE_REACH)
    .reduce(
      (total, { kind, side }) => total + (PRESSURE[kind] ?? 0) * (side === 'home' ? 1 : -1),
      0,
    );
  return Math.max(-MOST_PRESSURE, Math.min(MOST_PRESSURE, sum));
};

/**
 * Only players who appear in a play of this side are rated. A goal and a yellow card give 6.6 +
 * 1.1 - 0.4 = 7.3. Ratings are kept by name, so namesakes on one side would share one.
 */
const bestOf = (plays: readonly Play[], side: Side): { name: string; rating: number } => {
  const ratings = new Map<string, number>();
  const rate = (name: string, merit: number): void => {
    ratings.set(name, (ratings.get(name) ?? STARTING_RATING) + merit);
  };
  for (const play of plays.filter(play => play.side === side)) {
    rate(play.who.name, MERITS[play.kind] ?? 0);
    if (isGoal(play) && play.other) rate(play.other.name, ASSIST_MERIT);
  }
  // The sort is stable, so of two equal ratings the player who was rated first wins. A side
  // without plays falls back to the starting rating.
  const [name = '', rating = STARTING_RATING] = [...ratings].sort(([, a], [, b]) => b - a)[0] ?? [];
  return { name, rating: Math.min(10, Math.round(rating * 10) / 10) };
};

/** What is known about a match once it is over. */
export const insightsOf = (script: Script): Insights => {
  const { plays, added, length } = script;
  const rows = statisticsOf(script, length);
  // Thirty points, at minutes 3, 6 and so on up to 90.
  const minutes = Array.from({ length: 90 / GRAPH_STEP }, (_, step) => (step + 1) * GRAPH_STEP);
  return {
    stats: GROUPS.map(group => groupOf(group, rows)),
    shots: plays.filter(isShot).map(({ kind, side, min, who, x, y }) => ({
      k: OUTCOMES[kind]!,
      s: sideNumber(side),
      m: min,
      n: who.name,
      x,
      y,
    })),
    graph: minutes.map(minute => [minute, pressureAt(plays, minute)]),
    inc: [
      ...plays
        .filter(({ kind }) => kind === 'sub')
        .map(({ min: m, side, who, other }) => ({
          k: 'sub' as const,
          m,
          s: sideNumber(side),
          a: who.name,
          b: other?.name,
        })),
      ...plays
        .filter(({ kind }) => kind === 'annulled')
        .map(({ min: m, side, who }) => ({
          k: 'var' as const,
          m,
          s: sideNumber(side),
          a: who.name,
          t: 'goalAwarded',
          c: 0 as const,
        })),
      { k: 'inj', m: 45, n: added[0] },
      { k: 'inj', m: 90, n: added[1] },
    ],
    best: { home: bestOf(plays, 'home'), away: bestOf(plays, 'away') },
  };
};
