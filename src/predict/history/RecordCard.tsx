import type { ResultStats } from '../../domain/picks/resultStats';

/** The account's record: points, right and wrong, accuracy. */
export function RecordCard({ stats }: { stats: ResultStats }) {
  const { matchPP, bonus, pts, right, wrong, accuracy, best, pending } = stats;
  const looks = ['card record', accuracy !== null && 'settled', !pending && 'decided'];
  return (
    <dl class={looks.filter(Boolean).join(' ')} style={{ '--accuracy': `${accuracy}%` }}>
      <div class="record-points">
        <dt>Points from matches</dt>
        <dd>{matchPP}</dd>
        {bonus > 0 && <dd class="record-note">{`+ ${bonus} bonus = ${pts}`}</dd>}
      </div>
      <div class="record-accuracy">
        <dt>Accuracy</dt>
        <dd>{accuracy === null ? '–' : `${accuracy}%`}</dd>
        {best >= 2 && <dd class="record-note">{`🔥 best run ${best}`}</dd>}
      </div>
      <div>
        <dt>✅ Right</dt>
        <dd>{right}</dd>
      </div>
      <div>
        <dt>❌ Wrong</dt>
        <dd>{wrong}</dd>
      </div>
      {pending > 0 && (
        <div>
          <dt>⏳ Waiting</dt>
          <dd>{pending}</dd>
        </div>
      )}
    </dl>
  );
}
