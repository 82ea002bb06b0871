/*
 * Derives the table of match figures from the script's plays up to a given moment, so one call
 * serves a running match and a finished one. Rows listed in COUNTED count plays by kind,
 * possession is worked out from attacking plays, and passes follow from possession and the minutes
 * played. `played` is in ms after kick-off, with the break included.
 */
import { MINUTE_MS } from '../../../src/domain/base/time';
import type { Side } from '../../../src/domain/match/match';
import { GOAL_KINDS, type PlayKind } from '../draft';
import { halfTimeOf, type Play, type Script, secondHalfOf } from '../script';

type Pair = { [side in Side]: number };

const ON_TARGET: readonly PlayKind[] = ['goal', 'pen', 'save'];
/**
 * Own goals are not among the shots, so a side can lead without having had one.
 */
const SHOTS: readonly PlayKind[] = [...ON_TARGET, 'miss', 'block', 'post'];

/** Row of the statistics -> the plays that it counts. */
const COUNTED: readonly [label: string, kinds: readonly PlayKind[]][] = [
  ['Shots on target', ON_TARGET],
  ['Total shots', SHOTS],
  ['Shots off target', ['miss', 'post']],
  ['Blocked shots', ['block']],
  ['Corners', ['corner']],
  ['Offsides', ['offside', 'annulled']],
  ['Fouls', ['foul', 'yellow', 'red']],
  ['Yellow cards', ['yellow']],
  ['Red cards', ['red']],
];

/**
 * Passes of both sides together, later split by possession.
 */
const PASSES_PER_MINUTE = 9.6;

const counts = (plays: readonly Play[], kinds: readonly PlayKind[]): Pair => {
  const pair = { home: 0, away: 0 };
  for (const { kind, side } of plays) if (kinds.includes(kind)) pair[side] += 1;
  return pair;
};

/** The side that attacks more has more of the ball. */
const possessionOf = (plays: readonly Play[]): Pair => {
  const attacks = counts(plays, [...SHOTS, 'corner', 'chat']);
  // The 6 added for each side gives an even share before the first attack and avoids dividing zero
  // by zero. With 14 attacks to 6 the share is 20/32 = 0.625, which the next line turns into 55%;
  // it keeps the result between 30% and 70%.
  const share = (attacks.home + 6) / (attacks.home + attacks.away + 12);
  const home = Math.round(30 + 40 * share);
  return { home, away: 100 - home };
};

const minutesPlayed = (script: Script, played: number): number => {
  const halfTime = halfTimeOf(script);
  // The part of the break that has passed: with half-time at 47 minutes and the restart at 62, a
  // clock of 55 has 8 minutes of break, so 47 were played.
  const inBreak = Math.max(0, Math.min(played, secondHalfOf(script)) - halfTime);
  return Math.floor((Math.min(played, script.length) - inBreak) / MINUTE_MS);
};

export interface StatRow {
  label: string;
  home: string | number;
  away: string | number;
}

/** The figures of a running or finished match. They only ever grow, except for possession. */
export const statisticsOf = (script: Script, played: number): StatRow[] => {
  const plays = script.plays.filter(({ at }) => at <= played);
  const possession = possessionOf(plays);
  const saves = counts(plays, ['save']);
  const passes = minutesPlayed(script, played) * PASSES_PER_MINUTE;
  const passesOf = (side: Side): number => Math.round((passes * possession[side]) / 100);
  return [
    { label: 'Possession', home: `${possession.home}%`, away: `${possession.away}%` },
    ...COUNTED.map(([label, kinds]) => ({ label, ...counts(plays, kinds) })),
    // A keeper saves what the others shoot.
    { label: 'Saves', home: saves.away, away: saves.home },
    { label: 'Passes', home: passesOf('home'), away: passesOf('away') },
  ];
};

export const isShot = ({ kind }: Play): boolean => SHOTS.includes(kind);
export const isGoal = ({ kind }: Play): boolean => GOAL_KINDS.includes(kind);
