import { HOUR_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import { isLive, matchLeagueId, matchTime } from '../../domain/match/matchStates';
import {
  type RoomLeagueSwitches,
  type RoomWindowState,
  roomOffFor,
  roomWindow,
} from '../../domain/rooms/roomHours';

const AHEAD_MS = 24 * HOUR_MS;
const BACK_MS = 12 * HOUR_MS;

export interface RoomEntry {
  match: Match;
  window: RoomWindowState;
}

type RoomsByState = Record<RoomWindowState['state'], RoomEntry[]>;

const byKickOff = (a: RoomEntry, b: RoomEntry): number => matchTime(a.match) - matchTime(b.match);

/** The rooms of a list of matches, without those of leagues that have none; live ones come first. */
export const openRooms = (
  matches: readonly Match[],
  switches: RoomLeagueSwitches | undefined,
  now: number,
): RoomEntry[] =>
  matches
    .filter(match => !roomOffFor(switches, matchLeagueId(match)))
    .map(match => ({ match, window: roomWindow(match, now) }))
    .sort((a, b) => Number(isLive(b.match, now)) - Number(isLive(a.match, now)) || byKickOff(a, b));

/** What is open, what opens within a day, and what was talked about in the last half day, the latest first. */
export const listRooms = (
  matches: readonly Match[],
  switches: RoomLeagueSwitches | undefined,
  now: number,
): RoomsByState => {
  const rooms: RoomsByState = { open: [], early: [], closed: [] };
  for (const room of openRooms(matches, switches, now)) {
    const { state } = room.window;
    const kickOff = matchTime(room.match);
    const isNear = kickOff < now + AHEAD_MS && kickOff > now - BACK_MS;
    if (state === 'open' || isNear) rooms[state].push(room);
  }
  rooms.closed.sort((a, b) => byKickOff(b, a));
  return rooms;
};
