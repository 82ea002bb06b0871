import { OwnPlate, SeatPlate } from '../board/SeatPlate';
import type { TableDesk } from '../tableState';
import { ActionBar } from './ActionBar';
import { Hand } from './Hand';

/** The player's side of the table. Somebody who only watches sees who is playing there. */
export function HandArea({ desk }: { desk: TableDesk }) {
  const { room, mySeat, viewSeat } = desk.state;
  if (!room?.round) return null;
  if (mySeat < 0) {
    return (
      <>
        <ActionBar desk={desk} />
        <div class="dm-hand">
          <SeatPlate desk={desk} seat={Math.max(0, viewSeat)} place="bottom" />
        </div>
      </>
    );
  }
  return (
    <>
      <OwnPlate desk={desk} />
      <ActionBar desk={desk} />
      <Hand desk={desk} />
    </>
  );
}
