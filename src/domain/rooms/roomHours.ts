import { MINUTE_MS } from '../base/time';
import { isCalledOff, isFinished, isLive, matchTime } from '../match/matchStates';

export const ROOM_OPENS_BEFORE_MS = 30 * MINUTE_MS;
export const MATCH_SPAN_MS = 115 * MINUTE_MS;
export const ROOM_CLOSE_GRACE_MS = 15 * MINUTE_MS;
/** How much longer a room stays open when no feed has said that the match is over. */
const ROOM_UNSURE_MS = 60 * MINUTE_MS;

export interface RoomWindowState {
  state: 'early' | 'open' | 'closed';
  opensAt: number | null;
  closesAt: number | null;
  /** Time left, only while it is early. */
  untilOpen?: number;
  /** Closed by a moderator or by the league's switch, not by the clock. */
  byModerator?: boolean;
}

/** League id -> its rooms are switched off. */
export type RoomLeagueSwitches = Record<string, { off?: boolean }>;

const BROKEN_OFF: readonly unknown[] = ['SUSPENDED', 'AWARDED'];

/** Whether the room of a match is open, by the match's own clock alone. */
export const roomWindow = (
  match: { utcDate?: string; status?: string },
  now = Date.now(),
): RoomWindowState => {
  const kickOff = matchTime(match);
  if (Number.isNaN(kickOff)) return { state: 'closed', opensAt: null, closesAt: null };
  const opensAt = kickOff - ROOM_OPENS_BEFORE_MS;
  if (now < opensAt) return { state: 'early', opensAt, closesAt: null, untilOpen: opensAt - now };
  if (isCalledOff(match)) return { state: 'closed', opensAt, closesAt: kickOff };
  if (isLive(match, now)) return { state: 'open', opensAt, closesAt: null };
  const over = isFinished(match) || BROKEN_OFF.includes(match.status);
  const closesAt = kickOff + MATCH_SPAN_MS + ROOM_CLOSE_GRACE_MS + (over ? 0 : ROOM_UNSURE_MS);
  return { state: now < closesAt ? 'open' : 'closed', opensAt, closesAt };
};

export const roomOffFor = (
  switches: RoomLeagueSwitches | null | undefined,
  leagueId: number | string | undefined,
): boolean => switches?.[String(leagueId)]?.off === true;

/** A league without rooms closes them all; one that isn't open yet keeps its countdown. */
export const applyLeagueSwitch = (
  window: RoomWindowState,
  switches: RoomLeagueSwitches | null | undefined,
  leagueId: number | string | undefined,
): RoomWindowState =>
  window.state !== 'early' && roomOffFor(switches, leagueId)
    ? { ...window, state: 'closed', byModerator: true }
    : window;

/** Time left, in the two units that matter: "1d 1h", "1h 2m", "04:09". */
export const formatCountdown = (ms: number): string => {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  if (hours >= 1) return `${hours}h ${minutes % 60}m`;
  return [minutes, seconds % 60].map(part => String(part).padStart(2, '0')).join(':');
};
