import { useEffect, useRef } from 'preact/hooks';
import type { Choice } from '../../domain/match/match';

/**
 * A tapped pick first changes its row; the card, the page and the database hear of it once that is painted, or at
 * once through `tell`, which answers the pick.
 */
export const useTappedPick = (onPick: (choice: Choice) => void) => {
  const tapped = useRef<Choice | null>(null);
  const tell = (): Choice | null => {
    const choice = tapped.current;
    tapped.current = null;
    if (choice) onPick(choice);
    return choice;
  };
  // A tapped pick isn't lost when the card goes.
  useEffect(() => () => void tell(), []);
  return { tapped, tell };
};
