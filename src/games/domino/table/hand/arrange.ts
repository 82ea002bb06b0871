import { orderHand } from '../../handOrder';
import { isDealing } from '../board/turns';
import { centreOf } from '../motion/stage';
import { ctrl } from '../settings/records';
import type { TableDesk } from '../tableState';
import { tipOnce } from './plays';

/** With each update, before the hand is drawn: how its tiles lay, and how they will lie. */
export const arrangeHand = (desk: TableDesk): void => {
  const { state, nodes } = desk;
  const { round } = state.room!.round!;
  if (state.boardRound !== round) {
    Object.assign(state, { boardRound: round, selectedTile: null, hintMove: null, handOrder: [] });
  }
  state.handPlaces = new Map([...nodes.handTiles].map(([tile, held]) => [tile, centreOf(held)]));
  state.handOrder = orderHand(ctrl.order, state.hand, state.handOrder);
  const isSortable = ctrl.order === 'manual' && state.hand.length > 1;
  if (isSortable && !isDealing(desk)) tipOnce(desk, 'tip_hold');
};
