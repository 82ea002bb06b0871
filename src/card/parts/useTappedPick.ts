import { useEffect, useRef } from 'preact/hooks';
import { noteChange, useNoteChange } from '../../core/ui/strayTap';
import type { Choice } from '../../domain/match/match';

/**
 * A tapped pick first changes its row; the card, the page and the database hear of it once that is painted, or at
 * once through `tell`, which answers the pick.
 */
export const useTappedPick = (shown: Choice | undefined, onPick: (choice: Choice) => void) => {
  const tapped = useRef<Choice | null>(null);
  const told = useRef<Choice | null>(null);
  const tell = (): Choice | null => {
    const choice = tapped.current;
    tapped.current = null;
    if (choice) {
      told.current = choice;
      onPick(choice);
    }
    return choice;
  };
  // A pick that wasn't saved goes back, and another device may have chosen: a finger on its way hasn't seen that.
  useNoteChange(shown, () => shown !== told.current && noteChange());
  // A tapped pick isn't lost when the card goes.
  useEffect(() => () => void tell(), []);
  return { tapped, tell };
};
