import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useWatched } from '../../core/page/useWatched';
import type { Services } from '../../core/services';
import type { Match } from '../../domain/match/match';
import {
  applyLeagueSwitch,
  applyModeratorClose,
  type RoomControl,
  type RoomLeagueSwitches,
  type RoomMute,
  type RoomWindowState,
  roomWindow,
} from '../../domain/rooms/roomWindow';

const TICK_MS = 30_000;

/** The time, renewed every half minute and at the moment when the room opens. */
const useRoomClock = (match: Match): number => {
  const [now, setNow] = useState(pageNow);
  const { untilOpen = TICK_MS } = roomWindow(match, now);
  useEffect(() => {
    const timer = setTimeout(() => setNow(pageNow()), Math.min(TICK_MS, untilOpen));
    return () => clearTimeout(timer);
  }, [now]);
  return now;
};

export interface RoomRules {
  now: number;
  window: RoomWindowState;
  control: RoomControl;
  /** The viewer's own. */
  mute: RoomMute | null;
  /** Everybody's, for moderators. */
  mutes: Readonly<Record<string, RoomMute>>;
}

interface Place {
  match: Match;
  /** As the address has it. */
  leagueId: string;
  name: string;
  isModerator: boolean;
}

/** What may be done in the room now, by its clock, its moderators and its league. */
export const useRoomRules = (
  room: Services['room'],
  { match, leagueId, name, isModerator }: Place,
): RoomRules => {
  const { id } = match;
  const now = useRoomClock(match);
  const control = useWatched<RoomControl>((...on) => room.subscribeControl(id, ...on), [room, id]);
  const mute = useWatched<RoomMute | null>(
    (...on) => room.subscribeMute(name, ...on),
    [room, name],
  );
  const mutes = useWatched<Record<string, RoomMute>>(
    isModerator && ((...on) => room.subscribeMutes(...on)),
    [room],
  );
  const leagues = useWatched<RoomLeagueSwitches>((...on) => room.subscribeLeagues(...on), [room]);
  const byClock = roomWindow(match, now);
  return {
    now,
    window: applyLeagueSwitch(applyModeratorClose(byClock, control.value), leagues.value, leagueId),
    control: control.value ?? {},
    mute: mute.value ?? null,
    mutes: mutes.value ?? {},
  };
};
