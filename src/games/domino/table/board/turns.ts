import type { SeatIndex } from '../../types';
import type { TableDesk } from '../tableState';

export const isDealing = ({ state, serverNow }: TableDesk): boolean =>
  serverNow() < state.dealLockUntil;

/** Whose turn it is; null between rounds and while tiles are dealt. */
export const turnSeat = (desk: TableDesk): SeatIndex | null => {
  const { room } = desk.state;
  const { round } = room ?? {};
  const isPlaying = room?.phase === 'playing' && round?.status === 'playing';
  return isPlaying && !isDealing(desk) ? round.turn : null;
};
