/*
 * Chooses the greeting for a batch of new results and adds the extra lines and the one-line
 * record. composeResultsSummary boils the rows down to a Batch of counts and runs, takes the first
 * entry of GREETINGS whose `when` accepts it, and resolves that entry's texts. The order of
 * GREETINGS carries meaning, because later entries lean on what earlier ones have already taken.
 * Rows must arrive newest first, with the fresh ones at the head of the settled rows.
 */
import type { UserRecord } from '../people/user';
import { roundPoints } from './points';
import { computeResultStats, type ResultStats, settledRows, streakRuns } from './resultStats';
import type { ResultRow } from './results';

type Random = () => number;
type Tone = 'great' | 'good' | 'neutral' | 'tough' | 'calm';

/** The words that greet a batch of new results. */
export interface ResultsSummary {
  tone: Tone;
  emoji: string;
  title: string;
  sub: string;
  extra: string[];
  /** The record so far in one line; empty before the first result. */
  record: string;
}

/**
 * Keep these ascending, since the search takes the first match, and keep to numbers that read well
 * with "th", which the text appends.
 */
export const RESULT_MILESTONES = [10, 25, 50, 100, 250, 500, 1000] as const;

/**
 * A source that throws or returns NaN counts as 0. pickRandom also caps the index, so a roll of
 * exactly 1 still lands on the last entry; its list must not be empty.
 */
const rollOf = (random: Random): number => {
  try {
    return random() || 0;
  } catch {
    return 0;
  }
};

/** One entry of the list. A random source that fails gives the first. */
export const pickRandom = <T>(list: readonly T[], random: Random = Math.random): T =>
  list[Math.min(list.length - 1, Math.floor(rollOf(random) * list.length))]!;

interface Batch {
  /** How many results are new, and how they turned out. */
  count: number;
  right: number;
  wrong: number;
  newest?: ResultRow['status'];
  /** Results that were there before, newest first. */
  before: readonly ResultRow[];
  settled: number;
  run: number;
  /**
   * Length of the right run just behind the newest misses; 0 while the newest result is right.
   */
  endedRun: number;
}

/** A fixed text, or several to choose from at random. */
type Words = string | readonly string[];

interface Greeting {
  when(batch: Batch): boolean;
  tone: Tone;
  emoji: string;
  title: Words | ((batch: Batch) => Words);
  sub: Words | ((batch: Batch) => Words);
}

/**
 * Needs at least three older results, the latest three of them wrong. isWrong is declared further
 * down, which works because this body runs only once the module has loaded.
 */
const endsMisses = ({ newest, before }: Batch): boolean =>
  newest === 'correct' && before.length >= 3 && before.slice(0, 3).every(isWrong);

const isRight = (row: ResultRow): boolean => row.status === 'correct';
const isWrong = (row: ResultRow): boolean => row.status === 'wrong';

/** The first one that applies is said. */
const GREETINGS: readonly Greeting[] = [
  {
    // Must precede the check for an empty batch, which would otherwise tell a user without any
    // result that they are caught up.
    when: ({ settled }) => settled === 0,
    tone: 'calm',
    emoji: '🎯',
    title: 'No results yet',
    sub: 'Lock a prediction. When the match ends, the result shows up here with a message.',
  },
  {
    when: ({ count }) => count === 0,
    tone: 'calm',
    emoji: '✅',
    title: "You're all caught up",
    sub: ({ run }) =>
      run >= 2
        ? `You're on ${run} right in a row. Keep it going.`
        : 'Nothing new since you last looked. Your next result will appear here.',
  },
  {
    // Stands before the entry for 5, whose condition a run of 10 also meets. Requiring a new right
    // result keeps an old streak from being announced again.
    when: ({ run, right }) => run >= 10 && right > 0,
    tone: 'great',
    emoji: '🔥',
    title: ({ run }) => `${run} in a row!`,
    sub: [
      'The ×1.5 streak bonus is on every correct pick. Do not stop now.',
      'Ten-plus streak: every right pick pays ×1.5. You are the one to beat.',
    ],
  },
  {
    when: ({ run, right }) => run >= 5 && right > 0,
    tone: 'great',
    emoji: '⚡',
    // `run - right` below 5 means the new results carried the run over the threshold: 5 with 1 new
    // gives 4 and "5 in a row!", while 6 with 1 new gives 5 and "Still on fire: 6 in a row".
    title: ({ run, right }) => (run - right < 5 ? '5 in a row!' : `Still on fire: ${run} in a row`),
    sub: 'The streak bonus is switched on, so each right pick pays more.',
  },
  {
    when: ({ count, wrong }) => count >= 2 && wrong === 0,
    tone: 'great',
    emoji: '🏆',
    title: 'Clean sweep!',
    sub: ({ count }) =>
      ['Not one miss.', 'That is what reading the game looks like.'].map(
        praise => `${count} for ${count}. ${praise}`,
      ),
  },
  {
    // Comes before the ended streak, so two misses after three right picks read "Tough round: 0
    // for 2".
    when: ({ count, right }) => count >= 2 && right === 0,
    tone: 'tough',
    emoji: '💪',
    title: ({ count }) => `Tough round: 0 for ${count}`,
    sub: [
      'It happens to everyone. Football is cruel; the next one is yours.',
      'Shake it off. One good call and you are back.',
    ],
  },
  {
    // Can also greet a mixed batch: with "wc" new on top of "ccw", the run that ended has 3 right
    // picks, one of them new.
    when: ({ newest, endedRun }) => newest === 'wrong' && endedRun >= 3,
    tone: 'tough',
    emoji: '💔',
    title: ({ endedRun }) => `Streak ended at ${endedRun}`,
    sub: [
      'That run earned you real points. A new one starts with the next right call.',
      'Great run while it lasted. Start the next one.',
    ],
  },
  {
    when: endsMisses,
    tone: 'good',
    emoji: '🌤️',
    title: 'Back on track!',
    sub: 'Your first right call after a few misses. That is how comebacks start.',
  },
  {
    when: ({ count, right, wrong }) => count >= 2 && right > wrong,
    tone: 'good',
    emoji: '😎',
    title: ({ right, wrong }) => `Good round: ${right} right, ${wrong} wrong`,
    sub: ['More right than wrong. Nice.', 'A solid round.'],
  },
  {
    when: ({ count, right, wrong }) => count >= 2 && right < wrong,
    tone: 'neutral',
    emoji: '🤔',
    title: ({ right, wrong }) => `${right} right, ${wrong} wrong`,
    sub: 'A rough round, but you are still in the game.',
  },
  {
    // Right and wrong are equal by now, because the two entries above took the uneven batches.
    when: ({ count }) => count >= 2,
    tone: 'neutral',
    emoji: '⚖️',
    title: ({ right, wrong }) => `Even round: ${right} right, ${wrong} wrong`,
    sub: 'Right in the middle. The next round decides it.',
  },
  {
    // From here on the batch holds a single result, as larger ones were all taken above.
    when: ({ right }) => right > 0,
    tone: 'good',
    emoji: '✅',
    title: ['You called it!', 'Right call!', 'Nailed it!'],
    sub: ['Another one for the record.', 'Good read of the match.'],
  },
  {
    // Accepts whatever is left, so the search through GREETINGS cannot come back empty.
    when: () => true,
    tone: 'tough',
    emoji: '❌',
    title: ['Not this time', 'Missed this one', 'So close'],
    sub: [
      'One miss does not define you. On to the next.',
      'Football is unpredictable, that is the fun of it.',
    ],
  },
];

const extraLines = (earned: number, { count, settled, run }: Batch, best: number): string[] => {
  // A milestone counts when this batch crossed it: with 3 new and 10 settled, 7 is below 10 and 10
  // is reached. If a batch crosses several, the lowest is named.
  const milestone = RESULT_MILESTONES.find(mark => settled - count < mark && mark <= settled);
  return [
    earned > 0 && `+${earned} PP earned`,
    milestone && `That was your ${milestone}th settled prediction.`,
    count > 0 && run >= 3 && run === best && `That run of ${run} is your best ever.`,
  ].filter(line => typeof line === 'string');
};

const recordLine = ({ settled, right, accuracy, best }: ResultStats): string =>
  settled ? `${settled} settled · ${right} right (${accuracy}%) · best run ${best}` : '';

export const composeResultsSummary = (
  {
    fresh,
    rows,
    user,
  }: {
    /**
     * Has to match the first settled rows in number and order, because `before` is cut from them
     * by length alone and `newest` is read from the first entry.
     */
    fresh: readonly ResultRow[];
    rows: readonly ResultRow[];
    user: UserRecord | null | undefined;
  },
  random: Random = Math.random,
): ResultsSummary => {
  const settled = settledRows(rows);
  const stats = computeResultStats(rows, user);
  const freshRight = fresh.filter(isRight);
  const batch: Batch = {
    ...streakRuns(rows),
    count: fresh.length,
    right: freshRight.length,
    wrong: fresh.filter(isWrong).length,
    newest: fresh[0]?.status,
    before: settled.slice(fresh.length),
    settled: settled.length,
  };
  const { tone, emoji, title, sub } = GREETINGS.find(greeting => greeting.when(batch))!;
  // A function is called first, and what it returns may again be a list to pick from, as with the
  // subtitle of the clean sweep. Title and subtitle are rolled separately.
  const say = (text: Greeting['title']): string => {
    const words = typeof text === 'function' ? text(batch) : text;
    return typeof words === 'string' ? words : pickRandom(words, random);
  };
  const earned = roundPoints(freshRight.reduce((sum, row) => sum + row.pp, 0));
  return {
    tone,
    emoji,
    title: say(title),
    sub: say(sub),
    extra: extraLines(earned, batch, stats.best),
    record: recordLine(stats),
  };
};
