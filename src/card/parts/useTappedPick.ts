import { useEffect, useRef } from 'preact/hooks';
import type { Choice } from '../../domain/match/match';

/**
 * A tapped pick changes its row first; the card, the page and the database hear of it once that is painted,
 * or at once by `tell`, which answers what it told.
 */
export const useTappedPick = (onPick: (choice: Choice) => void) => {
  const tapped = useRef<Choice | null>(null);
  const tell = (): Choice | null => {
    const choice = tapped.current;
    tapped.current = null;
    if (choice) onPick(choice);
    return choice;
  };
  // Nothing that was tapped is lost with the card.
  useEffect(() => () => void tell(), []);
  return { tapped, tell };
};
