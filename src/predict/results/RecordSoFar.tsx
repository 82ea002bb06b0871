import type { ResultRow } from '../../domain/picks/results';

interface Props {
  /** The last results, the oldest first. */
  form: readonly ResultRow['status'][];
  record: string;
  points: number;
}

export function RecordSoFar({ form, record, points }: Props) {
  const told = form.map(status => (status === 'correct' ? 'right' : 'wrong')).join(', ');
  return (
    <div class="rp-record">
      <div
        class="rp-form"
        role="img"
        aria-label={`Your last ${form.length} results, oldest to newest: ${told}`}
      >
        {form.map((status, place) => (
          <i key={place} data-state={status} />
        ))}
      </div>
      <p>{`So far: ${record}${points ? ` · ${points} PP` : ''}`}</p>
    </div>
  );
}
