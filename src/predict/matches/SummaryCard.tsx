import type { UserRecord } from '../../domain/people/user';
import { totalPoints } from '../../domain/picks/points';
import { fanPredictionStats, predictionStats } from '../../domain/picks/predictionStats';
import styles from './SummaryCard.module.css';

const SECOND_PHASE_FROM = 5;
const STREAK_FROM = 2;

export const phaseFor = (correct: number): 1 | 2 => (correct >= SECOND_PHASE_FROM ? 2 : 1);

interface Figure {
  label: string;
  value: string | number;
  /** What the figure means, or what else is worth saying about it. */
  note?: string;
  /** Shown only where the line has room. */
  isWide?: boolean;
}

/** The points of a right pick grow with those before it. */
const PHASE_NOTES = {
  1: 'With 5 right picks you reach phase 2, where each further one earns more.',
  2: 'You have 5 right picks or more, so each further one earns more.',
} as const;

const figuresOf = (player: UserRecord): Figure[] => {
  const { pts, correct } = totalPoints(player);
  const all = predictionStats(player);
  const own = fanPredictionStats(player);
  const ownStreak = own.streak >= STREAK_FROM ? ` · 🔥 ${own.streak}` : '';
  const phase = phaseFor(correct);
  return [
    {
      label: 'Prediction points',
      value: pts,
      note: 'PP for short: what right picks earn. Derbies and away wins pay extra.',
    },
    { label: 'Correct', value: correct },
    { label: 'Phase', value: phase, note: PHASE_NOTES[phase] },
    ...(own.settled > 0
      ? [
          {
            label: 'My team record',
            value: `${own.right}/${own.settled}`,
            note: `${own.accuracy}% right · no PP${ownStreak}`,
            isWide: true,
          },
        ]
      : []),
    ...(all.settled > 0
      ? [
          {
            label: 'Accuracy',
            value: `${all.accuracy}%`,
            note: all.streak >= STREAK_FROM ? `🔥 ${all.streak} in a row` : undefined,
          },
        ]
      : []),
  ];
};

/** Where the person stands, in one line; a tap tells what the figures mean. */
export function SummaryCard({ player }: { player: UserRecord }) {
  const figures = figuresOf(player);
  return (
    <details class={styles.summary}>
      <summary>
        {figures.map(({ label, value, isWide }) => (
          <span key={label} class={isWide ? styles.wide : undefined}>
            {label} <b class="numbers">{value}</b>
          </span>
        ))}
      </summary>
      <dl>
        {figures.map(({ label, value, note }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd class="numbers">{value}</dd>
            {note && <dd class={styles.note}>{note}</dd>}
          </div>
        ))}
      </dl>
    </details>
  );
}
