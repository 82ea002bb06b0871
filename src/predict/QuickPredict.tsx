import { Failure } from '../core/ui/Failure';
import { isStray } from '../core/ui/strayTap';
import './QuickPredict.css';
import { QuickMatch } from './quick/QuickMatch';
import type { QuickPredictState } from './quick/useQuickPredict';

const headText = (count: number): string =>
  `⏱ Don't miss out: ${count === 1 ? '1 match is' : `${count} matches are`} about to start`;

const lockText = (chosen: number): string => {
  if (chosen > 1) return `🔒 Lock all ${chosen} picks`;
  return chosen ? '🔒 Lock my pick' : '🔒 Lock (choose first)';
};

/** The match that was refused may be gone from the list at once; the answer is not. */
function LastRefusal({ text, onClose }: { text: string; onClose(): void }) {
  return (
    <dialog open class="quick" aria-label="Quick predict">
      <Failure text={text} />
      <button type="button" class="btn wide" onClick={onClose}>
        Got it
      </button>
    </dialog>
  );
}

/** Offers the last picks before kick-off, on whatever page the person is. */
export function QuickPredict(props: QuickPredictState) {
  const { matches, locked, isFolded, choices, chosen, now, isBusy, error, ...act } = props;
  if (!matches.length) return error ? <LastRefusal text={error} onClose={act.clearError} /> : null;
  const isOpen = !isFolded;
  return (
    <dialog open class="quick" aria-label="Quick predict">
      <header class="quick-head">
        <button type="button" class="quick-fold" aria-expanded={isOpen} onClick={act.fold}>
          {headText(matches.length)}
        </button>
        <button type="button" class="link-btn" disabled={isBusy} onClick={act.putOff}>
          Not now
        </button>
      </header>
      {isOpen && (
        <ul class="quick-list">
          {matches.map(match => (
            <QuickMatch
              key={match.id}
              match={match}
              choice={choices[match.id]}
              now={now}
              isBusy={isBusy}
              isLocked={locked.includes(match.id)}
              onChoose={choice => act.choose(match, choice)}
            />
          ))}
        </ul>
      )}
      <Failure text={error} />
      {isOpen && (
        <button
          type="button"
          class="btn primary wide"
          disabled={isBusy || !chosen}
          onClick={event => {
            if (!isStray(event)) void act.lock();
          }}
        >
          {lockText(chosen)}
        </button>
      )}
    </dialog>
  );
}
