/*
 * Builds invented result rows for previews, without stored picks or matches. sampleResults joins a
 * scenario's letters to a shared older run, turns each letter into a row by its position, and
 * marks the first few as fresh. Nothing is random, so the same scenario and time give the same
 * rows.
 */
import { HOUR_MS } from '../base/time';
import type { Choice } from '../match/match';
import { pickLabel, type ResultRow } from './results';

/** Invented results for previews. In `run`, newest first, "c" is a right pick and "w" a wrong one. */
export const SAMPLE_SCENARIOS = [
  { id: 'mixed', label: 'Mixed round', fresh: 3, run: 'cwc' },
  { id: 'sweep', label: 'Clean sweep', fresh: 2, run: 'cc' },
  { id: 'tough', label: 'Tough round', fresh: 3, run: 'www' },
  { id: 'five', label: '5 in a row', fresh: 1, run: 'ccccc' },
  { id: 'ended', label: 'Streak ended', fresh: 1, run: 'wccc' },
  { id: 'comeback', label: 'Comeback', fresh: 1, run: 'cwww' },
  { id: 'caught', label: 'All caught up', fresh: 0, run: 'cw' },
  { id: 'long', label: 'Long list', fresh: 14, run: 'cwcwcwcwcwcwcc' },
] as const;

/**
 * Starts with a wrong pick, so a right run placed in front keeps its length: "ccccc" remains a run
 * of 5.
 */
const OLDER_RUN = 'wcwccwcwwc';
const SPACING_MS = 3 * HOUR_MS;

export const SAMPLE_TEAMS = [
  ['Arsenal', 'Spurs'],
  ['Chelsea', 'Fulham'],
  ['Real Madrid', 'Atletico'],
  ['Barcelona', 'Sevilla'],
  ['Liverpool', 'Everton'],
  ['Man City', 'Leeds'],
  ['Napoli', 'Lecce'],
  ['Al Ahly', 'Zamalek'],
  ['Roma', 'Lazio'],
  ['Inter', 'Milan'],
] as const;

/** The picks and points repeat every four rows. */
const CHOICES: readonly Choice[] = ['W', 'W', 'L', 'D'];
const POINTS = [1.5, 2, 1, 3] as const;

/**
 * Home goals come first, so a right "L" shows an away win; the scores below contradict their
 * choice instead.
 */
const RIGHT_SCORES: Readonly<Record<Choice, string>> = { W: '2–1', D: '1–1', L: '0–2' };
const WRONG_SCORES: Readonly<Record<Choice, string>> = { W: '0–1', D: '2–0', L: '2–0' };

/**
 * Its points are all zero: it supplies bonus names for captions, while the row's own `pp` comes
 * from POINTS.
 */
const SAMPLE_WHY: ResultRow['why'] = {
  lines: [
    { key: 'underdog', label: 'Underdog bonus', pts: 0 },
    { key: 'derby', label: 'Derby / classic bonus', pts: 0 },
  ],
  subtotal: 0,
  mult: null,
  total: 0,
};

const sampleRow = (right: boolean, place: number, now: number): ResultRow => {
  // Teams wrap after ten rows and choices after four, so place 12 shows the third pair again with
  // the first choice.
  const [home, away] = SAMPLE_TEAMS[place % SAMPLE_TEAMS.length]!;
  const choice = CHOICES[place % 4]!;
  return {
    id: `sample${place}`,
    gap: false,
    status: right ? 'correct' : 'wrong',
    fan: false,
    pp: right ? POINTS[place % 4]! : 0,
    ts: now - (place + 1) * SPACING_MS,
    trovalo: null,
    leagueId: null,
    home,
    away,
    homeCrest: null,
    awayCrest: null,
    homeId: null,
    awayId: null,
    score: (right ? RIGHT_SCORES : WRONG_SCORES)[choice],
    pick: pickLabel(choice, home, away),
    choice,
    why: right && place % 3 === 0 ? SAMPLE_WHY : null,
    doubled: false,
    tripled: false,
    banked: false,
  };
};

export const sampleResults = (
  scenarioId: string,
  now: number,
): { rows: ResultRow[]; fresh: ResultRow[] } => {
  // An unknown id falls back to the first scenario, "mixed".
  const scenario = SAMPLE_SCENARIOS.find(({ id }) => id === scenarioId) ?? SAMPLE_SCENARIOS[0];
  // For "mixed", 3 letters and 10 older ones make 13 rows, of which the first 3 are fresh.
  const rows = [...(scenario.run + OLDER_RUN)].map((letter, place) =>
    sampleRow(letter === 'c', place, now),
  );
  return { rows, fresh: rows.slice(0, scenario.fresh) };
};
