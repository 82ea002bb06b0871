import { endsFor } from '../../bestEnd';
import type { TableEnd } from '../../types';
import type { TableDesk } from '../tableState';

/** The ends that light up: where the chosen tile fits, or where the hint would play. */
export const litEnds = (desk: TableDesk): TableEnd[] => {
  const { selectedTile, hintMove, myMoves } = desk.state;
  if (!desk.myTurnNow()) return [];
  if (selectedTile !== null) return endsFor(myMoves, selectedTile);
  return hintMove ? [hintMove.end] : [];
};

/** The empty board says whose turn it is, until the place for the first tile lights up there. */
export const isBoardTelling = (desk: TableDesk): boolean => {
  const { round } = desk.state.room!;
  return round?.status === 'playing' && !round.chain.length && !litEnds(desk).length;
};

/** The end that the tile would go to now. */
export const isHot = (desk: TableDesk, end: TableEnd): boolean => {
  const { draggedTile, dropEnd, selectedTile, endPref } = desk.state;
  if (draggedTile !== null) return end === dropEnd;
  return selectedTile !== null && end === endPref && litEnds(desk).length > 1;
};
