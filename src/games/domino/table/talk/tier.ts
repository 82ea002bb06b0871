import { BANTER, type TalkTier } from '../../talk/counts';
import type { TableDesk } from '../tableState';

/** How hot the talk at this table is; empty where bots only wave. */
export const tierOfTable = ({ state: { room } }: TableDesk): TalkTier | '' =>
  room ? BANTER[room.cfg.banter] : '';
