import type { RefObject } from 'preact';
import { afterPaint } from '../../core/afterPaint';
import { useRedraw } from '../../core/useRedraw';
import type { Match } from '../../domain/match';
import type { Choice } from '../../domain/user';
import { fitWords, teamName } from './teamName';

interface Props {
  match: Match;
  choice?: Choice;
  /** The pick that was right, once that is known. */
  result: Choice | null;
  canPick: boolean;
  /** The pick that was tapped, as long as only this row knows of it. */
  tapped: RefObject<Choice | null>;
  /** Called once the tapped pick is painted. */
  onPainted(): void;
}

/** The three picks: one row, a thumb's reach apart. */
export function Picks({ match, choice, result, canPick, tapped, onPainted }: Props) {
  const redraw = useRedraw();
  const tap = (value: Choice): void => {
    tapped.current = value;
    redraw();
    afterPaint(() => {
      onPainted();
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
