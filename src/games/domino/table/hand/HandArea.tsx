import { OwnPlate } from '../board/SeatPlate';
import type { TableDesk } from '../tableState';
import { ActionBar } from './ActionBar';
import { Hand } from './Hand';

/** The player's side of the table. */
export function HandArea({ desk }: { desk: TableDesk }) {
  if (!desk.state.room?.round) return null;
  return (
    <>
      <OwnPlate desk={desk} />
      <ActionBar desk={desk} />
      <Hand desk={desk} />
    </>
  );
}
