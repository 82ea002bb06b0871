import type { RefObject } from 'preact';
import { useRef } from 'preact/hooks';
import { afterPaint } from '../../core/loading/afterPaint';
import { useRedraw } from '../../core/page/useRedraw';
import type { Choice, Match } from '../../domain/match/match';
import { fitWords, teamName } from './teamName';

interface Props {
  match: Match;
  choice?: Choice;
  /** The pick that was right, once that is known. */
  result: Choice | null;
  canPick: boolean;
  /** The pick that was tapped, as long as only this row knows about it. */
  tapped: RefObject<Choice | null>;
  /** Called once the tapped pick is painted. */
  onPainted(): void;
}

/** A finger that stays longer or moves farther means something else. */
const TAP_MS = 400;
const TAP_PX = 10;

/** The three picks: one row, a thumb's reach apart. */
export function Picks({ match, choice, result, canPick, tapped, onPainted }: Props) {
  const redraw = useRedraw();
  const show = (value: Choice): void => {
    tapped.current = value;
    redraw();
  };
  const tap = (value: Choice): void => {
    show(value);
    afterPaint(() => {
      onPainted();
      redraw();
    });
  };
  const touched = useRef<PointerEvent | null>(null);
  /** Before a click, browsers look for what was touched and move the focus: that can wait until the pick shows. */
  const endTouch = (event: TouchEvent, value: Choice): void => {
    const start = touched.current;
    const end = event.changedTouches[0];
    if (!start || !end || !canPick || !event.cancelable) return;
    const moved = Math.hypot(end.clientX - start.clientX, end.clientY - start.clientY);
    if (moved > TAP_PX || event.timeStamp - start.timeStamp > TAP_MS) return;
    event.preventDefault();
    show(value);
    const button = event.currentTarget as HTMLButtonElement;
    afterPaint(() => {
      // The click shows it again, unless it is ignored as a stray one.
      tapped.current = null;
      button.click();
      redraw();
    });
  };
  const picks = [
    ['W', teamName(match.homeTeam)],
    ['D', 'Draw'],
    ['L', teamName(match.awayTeam)],
  ] as const;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset can't be laid out as a grid everywhere.
    <div class="mcard-picks" role="group" aria-label="Your prediction">
      {picks.map(([value, label]) => (
        <button
          key={value}
          type="button"
          class={`pick${value === result ? ' result' : ''}`}
          title={label}
          aria-pressed={value === (tapped.current ?? choice)}
          disabled={!canPick}
          onPointerDown={event => {
            touched.current = event;
          }}
          // The finger scrolls.
          onPointerCancel={() => {
            touched.current = null;
          }}
          onTouchEnd={event => endTouch(event, value)}
          onClick={() => tap(value)}
        >
          <span dir="auto" style={fitWords(label)}>
            {label}
          </span>
        </button>
      ))}
    </div>
  );
}
