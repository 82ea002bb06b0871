import type { Match } from '../../domain/match/match';
import { isFinished, pickOutcome } from '../../domain/match/matchStates';
import type { PredictionRecord } from '../../domain/people/user';

/** How far a card has come between the first pick and the result. It decides the foot and the card's look. */
export type CardState =
  'open' | 'chosen' | 'sending' | 'closed' | 'locked' | 'right' | 'wrong' | 'missed';

export const cardState = (
  match: Match,
  pred: PredictionRecord | null | undefined,
  canPick: boolean,
): CardState => {
  if (pred?.confirmed) {
    const outcome = pickOutcome(match, pred);
    if (outcome === 'correct') return 'right';
    return outcome === 'wrong' ? 'wrong' : 'locked';
  }
  if (isFinished(match)) return 'missed';
  if (pred?.isSending) return 'sending';
  if (!canPick) return 'closed';
  return pred?.choice ? 'chosen' : 'open';
};

/** Whether nothing is left to pick or to press. */
export const isDecided = (state: CardState): boolean =>
  state !== 'open' && state !== 'chosen' && state !== 'sending';

interface FootFacts {
  match: Match;
  pred?: PredictionRecord | null;
  /** The pick would earn no points. */
  fan?: boolean;
  ppPreview: number;
}

/** The line at the foot of the card; in some states it is a button or opens the explanation. */
export const footText = (state: CardState, { match, pred, fan, ppPreview }: FootFacts): string => {
  switch (state) {
    case 'open':
      return 'Pick a result, then lock it in.';
    case 'chosen':
      return `Lock prediction (${fan ? 'my team · no PP' : `+${ppPreview} PP`})`;
    case 'sending':
      return 'Sending your pick…';
    case 'closed':
      return 'Predictions closed';
    case 'locked':
      return isFinished(match) ? '🔒 Locked in · waiting for the score' : '🔒 Locked in';
    case 'right':
      return pred?.ppEarned === undefined ? '✓ Correct' : `✓ Correct · +${pred.ppEarned} PP`;
    case 'wrong':
      return pred?.fan ? '✗ Wrong' : '✗ Wrong · 0 PP';
    case 'missed':
      return 'No locked prediction';
  }
};
