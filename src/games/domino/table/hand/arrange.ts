import { orderHand } from '../../handOrder';
import { isDealing } from '../board/turns';
import { centreOf } from '../motion/stage';
import { ctrl } from '../settings/records';
import type { TableDesk } from '../tableState';
import { tipOnce } from './plays';

/**
 * A tile that leaves the hand passes the focus on to the table. If it were removed with the focus, the browser would
 * lay out the half-drawn table, and a keyboard would start over at the top of the page.
 */
const keepFocus = ({ state, nodes }: TableDesk): void => {
  for (const [tile, held] of nodes.handTiles) {
    if (held === document.activeElement && !state.hand.includes(tile)) {
      nodes.table?.focus({ preventScroll: true });
    }
  }
};

/** At each update, before the hand is drawn: notes where its tiles were, and puts them in order. */
export const arrangeHand = (desk: TableDesk): void => {
  const { state, nodes } = desk;
  const { round } = state.room!.round!;
  if (state.boardRound !== round) {
    Object.assign(state, { boardRound: round, selectedTile: null, hintMove: null, handOrder: [] });
  }
  keepFocus(desk);
  // Measuring holds up the drawing, so only when a tile is about to fly from here.
  const isLeaving = [...state.flySources.values()].includes(state.mySeat);
  state.handPlaces = new Map(
    isLeaving ? [...nodes.handTiles].map(([tile, held]) => [tile, centreOf(held)]) : [],
  );
  state.handOrder = orderHand(ctrl.order, state.hand, state.handOrder);
  const isSortable = ctrl.order === 'manual' && state.hand.length > 1;
  if (isSortable && !isDealing(desk)) tipOnce(desk, 'tip_hold');
};
