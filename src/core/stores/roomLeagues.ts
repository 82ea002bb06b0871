import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import type { RoomLeagueSwitches } from '../../domain/rooms/roomHours';

export const ROOM_LEAGUES = 'app_data/roomleagues';

/** Reports which leagues have no rooms. */
export const watchRoomLeagues = (
  db: DbAdapter,
  onLeagues: (switches: RoomLeagueSwitches) => void,
  onError?: OnError,
): Stop =>
  db.subscribe(
    ROOM_LEAGUES,
    value => onLeagues(Object.fromEntries(childrenOf(value)) as RoomLeagueSwitches),
    onError,
  );
