import { useRef, useState } from 'preact/hooks';
import { Failure } from '../core/ui/Failure';
import { LockButton } from '../core/ui/LockButton';
import { isStray, noteChange, useNoteChange } from '../core/ui/strayTap';
import './QuickPredict.css';
import { QuickMatch } from './quick/QuickMatch';
import type { QuickPredictState } from './quick/useQuickPredict';

const headText = (count: number): string =>
  `⏱ Don't miss out: ${count === 1 ? '1 match is' : `${count} matches are`} about to start`;

const lockText = (chosen: number): string => {
  if (chosen > 1) return `🔒 Lock all ${chosen} picks`;
  return chosen ? '🔒 Lock my pick' : '🔒 Lock (choose first)';
};

/** A match that was refused may be gone from the list at once, but the answer must stay. */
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

/** Offers the last picks before kick-off, whichever page is open. */
export function QuickPredict(props: QuickPredictState) {
  const { matches, locked, isFolded, choices, chosen, now, isBusy, error, ...act } = props;
  const list = useRef<HTMLUListElement>(null);
  /** Matches with their choices that were in view when the lock was pressed. */
  const [seen] = useState(() => new Set<string>());
  // What another device has just chosen would be locked as well: a finger on its way hasn't seen that.
  useNoteChange(act.stored, () => {
    if (list.current) noteChange(list.current.getBoundingClientRect().top);
  });
  if (!matches.length) return error ? <LastRefusal text={error} onClose={act.clearError} /> : null;
  const isOpen = !isFolded;
  /** The next matches appear in the same place: a second tap isn't meant for them. */
  const putOff = (event: MouseEvent): void => {
    if (isStray(event)) return;
    noteChange();
    act.putOff();
  };
  /** Brings a pick into view that was made on another page: on a short screen, the rows may hide it. */
  const showUnseen = (): boolean => {
    const rows = list.current!;
    const view = rows.getBoundingClientRect();
    const unseen = [...rows.children].flatMap((row, place) => {
      const match = matches[place]!;
      const pick = `${match.id} ${choices[match.id]}`;
      const { top, bottom } = row.getBoundingClientRect();
      if (top >= view.top - 1 && bottom <= view.bottom + 1) seen.add(pick);
      return act.isFromElsewhere(match) && !seen.has(pick) ? [{ row, pick }] : [];
    });
    const next = unseen[0];
    if (!next) return false;
    next.row.scrollIntoView({ block: 'nearest' });
    // Some people tap everything twice: the second tap comes before they can have read it.
    noteChange(view.top);
    seen.add(next.pick);
    return true;
  };
  return (
    <dialog open class="quick" aria-label="Quick predict">
      <header class="quick-head">
        <button type="button" class="quick-fold" aria-expanded={isOpen} onClick={act.fold}>
          {headText(matches.length)}
        </button>
        <button type="button" class="link-btn" disabled={isBusy} onClick={putOff}>
          Not now
        </button>
      </header>
      {isOpen && (
        <ul class="quick-list" ref={list}>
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
        <LockButton
          class="btn primary wide"
          disabled={isBusy || !chosen}
          isUnseen={showUnseen}
          onLock={act.lock}
        >
          {lockText(chosen)}
        </LockButton>
      )}
    </dialog>
  );
}
