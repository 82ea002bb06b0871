import type { Match } from '../domain/match/match';
import type { PredictionRecord } from '../domain/people/user';
import { explainPoints } from '../domain/picks/pointsWhy';
import './PointsWhy.css';

interface Props {
  match: Match;
  pred: PredictionRecord;
  score: { h: number; a: number };
  /** How the pick turned out. */
  result: PredictionRecord['result'];
}

/** Why a settled pick earned what it did, line by line. */
export function PointsWhy({ match, pred, score, result }: Props) {
  return (
    <dl class="points-why">
      {explainPoints(match, pred, score, result).map(({ label, value }) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
