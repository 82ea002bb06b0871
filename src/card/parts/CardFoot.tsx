import { useLayoutEffect, useRef } from 'preact/hooks';
import { quietMoment } from '../../core/loading/firstPicture';
import { lazyPage } from '../../core/loading/lazyPage';
import { useHasSaveButton } from '../../core/page/fillsScreen';
import { LockButton } from '../../core/ui/LockButton';
import type { Match } from '../../domain/match/match';
import type { PredictionRecord } from '../../domain/people/user';
import { type CardState, footText } from './cardState';

/** It lies behind a fold. */
const PointsWhy = lazyPage(async () => {
  await quietMoment();
  return (await import('../PointsWhy')).PointsWhy;
});

interface Props {
  state: CardState;
  match: Match;
  pred?: PredictionRecord | null;
  score: { h: number; a: number } | null;
  fan: boolean;
  ppPreview: number;
  onLock(): void;
}

/** What can be done now, or how it turned out. */
export function CardFoot(props: Props) {
  const { state, match, pred, score, onLock } = props;
  const foot = useRef<HTMLDivElement>(null);
  const wasPressed = useRef(false);

  const isSending = state === 'sending';
  useHasSaveButton(state === 'chosen');
  // The pressed button goes once the pick is locked; the keyboard's focus stays here.
  useLayoutEffect(() => {
    if (isSending) return;
    if (wasPressed.current && state !== 'chosen') foot.current?.focus({ preventScroll: true });
    wasPressed.current = false;
  }, [state]);

  const text = footText(state, props);
  return (
    <div ref={foot} class="mcard-foot" data-scene="foot" tabIndex={-1}>
      {/* The reason is given beside the list, but not for as long. */}
      {state === 'chosen' && pred?.lockFailed && <span class="mcard-late">Not locked yet</span>}
      {state === 'chosen' || isSending ? (
        <LockButton
          class="btn primary lock-btn"
          isIdle={isSending}
          onLock={() => {
            wasPressed.current = true;
            onLock();
          }}
        >
          {text}
        </LockButton>
      ) : pred && score && (state === 'right' || state === 'wrong') ? (
        <details class="mcard-why">
          <summary>
            {text}
            <span> · why? ▾</span>
          </summary>
          <PointsWhy
            match={match}
            pred={pred}
            score={score}
            result={state === 'right' ? 'correct' : 'wrong'}
          />
        </details>
      ) : (
        <p class={state}>{text}</p>
      )}
    </div>
  );
}
