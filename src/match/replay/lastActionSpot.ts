import type { Spot } from './spots';
import type { ReplayItem } from './storyboard';

/** In front of the goal that was scored in; cards are in the half of the side that got them. */
const GOALS = { home: { x: 88, y: 50 }, away: { x: 12, y: 50 } };
const CARDS = { home: { x: 30, y: 40 }, away: { x: 70, y: 40 } };

/** Where the live pitch marks what happened last; a phase of play has no place. */
export const lastActionSpot = (
  item: Pick<ReplayItem, 'side' | 'scoringSide'> | null | undefined,
): Spot | null => {
  if (!item?.side) return null;
  return item.scoringSide ? GOALS[item.scoringSide] : CARDS[item.side];
};
