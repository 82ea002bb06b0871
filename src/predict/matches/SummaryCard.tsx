import type { ComponentChildren } from 'preact';
import { totalPoints } from '../../domain/points';
import { fanPredictionStats, predictionStats } from '../../domain/predictionStats';
import type { UserRecord } from '../../domain/user';

const SECOND_PHASE_FROM = 5;
const STREAK_FROM = 2;

export const phaseFor = (correct: number): 1 | 2 => (correct >= SECOND_PHASE_FROM ? 2 : 1);

interface FigureProps {
  label: string;
  value: ComponentChildren;
  note?: string;
}

function Figure({ label, value, note }: FigureProps) {
  return (
    <div>
      <dt>{label}</dt>
      <dd class="numbers">{value}</dd>
      {note && <dd class="summary-note">{note}</dd>}
    </div>
  );
}

/** Where the person stands, in one line. */
export function SummaryCard({ player }: { player: UserRecord }) {
  const { pts, correct } = totalPoints(player);
  const all = predictionStats(player);
  const own = fanPredictionStats(player);
  const ownStreak = own.streak >= STREAK_FROM ? ` · 🔥 ${own.streak}` : '';
  return (
    <dl class="summary">
      <Figure label="Prediction points" value={pts} />
      <Figure label="Correct" value={correct} />
      <Figure label="Phase" value={phaseFor(correct)} />
      {own.settled > 0 && (
        <Figure
          label="My team record"
          value={`${own.right}/${own.settled}`}
          note={`${own.accuracy}% right · no PP${ownStreak}`}
        />
      )}
      {all.settled > 0 && (
        <Figure
          label="Accuracy"
          value={`${all.accuracy}%`}
          note={all.streak >= STREAK_FROM ? `🔥 ${all.streak} in a row` : undefined}
        />
      )}
    </dl>
  );
}
