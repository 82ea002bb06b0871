import { endKey, type Overlay, overlayOf } from '../../overlay';
import type { TableDesk } from '../tableState';
import { openPanel } from './panels/openPanel';

/** A round is over, but its last tile is still flying, or its tiles are being counted. */
export const isEndHeld = ({ state: { room, shownEnd } }: TableDesk): boolean =>
  room?.phase === 'roundEnd' && shownEnd !== endKey(room);

/** The dialog that is open over the table now. */
export const openOverlay = (desk: TableDesk): Overlay | null => {
  const { room, mySeat } = desk.state;
  const overlay = room && overlayOf(room, mySeat);
  return overlay === 'roundEnd' && isEndHeld(desk) ? null : overlay;
};

/** While this is so, the keyboard stays inside the dialog. */
export const isCovered = (desk: TableDesk): boolean =>
  openOverlay(desk) !== null || openPanel(desk) !== null;
