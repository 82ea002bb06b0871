import type { Match } from '../../domain/match';
import type { Choice } from '../../domain/user';
import { fitWords, teamName } from './teamName';

interface Props {
  match: Match;
  choice?: Choice;
  /** The pick that was right, once that is known. */
  result: Choice | null;
  canPick: boolean;
  onPick(choice: Choice): void;
}

/** The three picks: one row, a thumb's reach apart. */
export function Picks({ match, choice, result, canPick, onPick }: Props) {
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
          aria-pressed={value === choice}
          disabled={!canPick}
          onClick={() => onPick(value)}
        >
          <span dir="auto" style={fitWords(label)}>
            {label}
          </span>
        </button>
      ))}
    </div>
  );
}
