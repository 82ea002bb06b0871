import { orderHand } from '../../handOrder';
import { isDealing } from '../board/turns';
import { centreOf } from '../motion/stage';
import { ctrl } from '../settings/records';
import type { TableDesk } from '../tableState';
import { tipOnce } from './plays';

/**
 * A tile that leaves the hand hands the focus to the table. Taken out with it, it would have the browser lay out the
 * half-drawn table, and a keyboard start over with the page.
 */
const keepFocus = ({ state, nodes }: TableDesk): void => {
  for (const [tile, held] of nodes.handTiles) {
    if (held === document.activeElement && !state.hand.includes(tile)) {
      nodes.table?.focus({ preventScroll: true });
    }
  }
};

/** With each update, before the hand is drawn: how its tiles lay, and how they will lie. */
export const arrangeHand = (desk: TableDesk): void => {
  const { state, nodes } = desk;
  const { round } = state.room!.round!;
  if (state.boardRound !== round) {
    Object.assign(state, { boardRound: round, selectedTile: null, hintMove: null, handOrder: [] });
  }
  keepFocus(desk);
  // Measured only where a tile is about to fly from here: it holds up the drawing.
  const isLeaving = [...state.flySources.values()].includes(state.mySeat);
  state.handPlaces = new Map(
    isLeaving ? [...nodes.handTiles].map(([tile, held]) => [tile, centreOf(held)]) : [],
  );
  state.handOrder = orderHand(ctrl.order, state.hand, state.handOrder);
  const isSortable = ctrl.order === 'manual' && state.hand.length > 1;
  if (isSortable && !isDealing(desk)) tipOnce(desk, 'tip_hold');
};
