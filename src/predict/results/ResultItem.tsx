import type { ResultRow } from '../../domain/picks/results';

const ICONS = { correct: '✅', wrong: '❌', pending: '?' } as const;

interface Props {
  row: ResultRow;
  /** What is said about the result once it is open. */
  caption: string;
  isOpen: boolean;
  isNext: boolean;
}

/** One result of the pop-up: sealed, then open. */
export function ResultItem({ row, caption, isOpen, isNext }: Props) {
  const { status, home, away, pick, score, pp } = row;
  return (
    <li class={isNext ? 'rp-item next' : 'rp-item'} data-state={isOpen ? status : 'sealed'}>
      <span class="rp-icon">{isOpen ? ICONS[status] : '?'}</span>
      <div class="rp-text">
        <h3>{home && away ? `${home} v ${away}` : 'Your match'}</h3>
        <p class="rp-pick">
          You picked {pick || '—'}
          {isOpen && score && (
            <>
              {' · '}
              <span class="rp-final">final {score}</span>
            </>
          )}
        </p>
        <p class="rp-caption">{isOpen && caption}</p>
      </div>
      {isOpen && status === 'correct' && pp > 0 && <b class="rp-points">+{pp} PP</b>}
    </li>
  );
}
