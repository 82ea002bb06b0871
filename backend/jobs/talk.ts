import { fnv1a, seededRandom } from '../../src/domain/base/seededRandom';
import { DAY_MS, HOUR_MS, WEEK_MS } from '../../src/domain/base/time';
import {
  isMutedNow,
  newMessageKey,
  ROOM_OPENS_BEFORE_MS,
  type RoomControl,
  type RoomLeagueSwitches,
  type RoomMute,
  roomCooldown,
  roomOffFor,
} from '../../src/domain/rooms/roomWindow';
import { hasAccount, isBanned } from '../database/caller';
import type { Database } from '../database/database';
import type { Fixture } from '../football/fixture';
import type { Football } from '../football/football';
import type { Crowd } from '../football/people/crowd';
import { CROWD_NAMES } from '../football/people/crowd.data';
import { type ChatLine, talkOf } from '../football/talk/talk';

/** How far back lists of rooms go. */
const LISTED_MS = 12 * HOUR_MS;
/** This long after kick-off, everything has been said about a match. */
const TALKED_MS = 3 * HOUR_MS;
const REMEMBERED_MS = WEEK_MS;
/** How many lines a room gets after a pause, instead of hours of talk. */
const LATE_LINES = 14;
/** No page shows more than the newest 60. */
const MOST_LINES = 100;

const CHAT = 'app_data/matchchat';
/** The time up to which everybody has spoken. What was deleted, or never allowed, doesn't come back. */
const SPOKEN = 'server_private/season/spoken';

/** Lets the leaderboard's invented players talk in the match rooms, under the same rules as everybody. */
export const createTalk = (
  database: Database,
  football: Football,
  crowd: Crowd,
  fixtures: readonly Fixture[],
): ((now: number) => Promise<void>) => {
  const talks = new Map<number, ChatLine[]>();
  const lastWords = new Map<string, number>();
  let trimmedAt = 0;

  const read = <T>(path: string): T | null => database.read(path) as T | null;

  const linesOf = (fixture: Fixture): ChatLine[] => {
    const lines = talks.get(fixture.id) ?? talkOf(football, crowd, fixture);
    talks.set(fixture.id, lines);
    return lines;
  };

  const mayTalk = ({ id, leagueId }: Fixture, { user, at }: ChatLine): boolean => {
    const control = read<RoomControl>(`app_data/roomcontrol/${id}`);
    const place = `${id} ${user}`;
    const pause = at - (lastWords.get(place) ?? 0);
    if (
      control?.closed ||
      pause < roomCooldown(control) ||
      roomOffFor(read<RoomLeagueSwitches>('app_data/roomleagues'), leagueId) ||
      isMutedNow(read<RoomMute>(`app_data/roommutes/${user}`), at) ||
      !crowd.people().includes(user) ||
      !hasAccount(database, user) ||
      isBanned(database, user)
    ) {
      return false;
    }
    lastWords.set(place, at);
    return true;
  };

  /** Whether this is somebody of the crowd, or who has left it, unless a real person has taken the name since. */
  const isInvented = (name: string): boolean =>
    crowd.people().includes(name) || (CROWD_NAMES.includes(name) && !hasAccount(database, name));

  /** Takes away the oldest lines; what real people wrote stays, and so does what was reported. */
  const trim = (room: string, most: number): Record<string, null> => {
    const path = `${CHAT}/${room}`;
    const keys = database.keys(path);
    const surplus = keys
      .slice(0, Math.max(0, keys.length - most))
      .filter(
        key =>
          isInvented(String(read(`${path}/${key}/user`))) && read(`${path}/${key}/rep`) === null,
      );
    return Object.fromEntries(surplus.map(key => [`${path}/${key}`, null]));
  };

  const forgetOldRooms = (now: number): Record<string, null> => {
    if (now - trimmedAt < DAY_MS) return {};
    trimmedAt = now;
    lastWords.clear();
    const kickOffs = new Map(fixtures.map(({ id, kickOff }) => [id, kickOff]));
    for (const id of talks.keys()) if (kickOffs.get(id)! < now - LISTED_MS) talks.delete(id);
    // Games have rooms as well, but no kick-off.
    const old = database
      .keys(CHAT)
      .filter(room => (kickOffs.get(Number(room)) ?? now) < now - REMEMBERED_MS);
    return Object.assign({}, ...old.map(room => trim(room, 0)));
  };

  return async now => {
    const spoken = Number(database.read(SPOKEN));
    const writes: Record<string, unknown> = forgetOldRooms(now);
    const first = Math.max(now - LISTED_MS, spoken - TALKED_MS);
    for (const fixture of fixtures) {
      const { id, kickOff } = fixture;
      if (kickOff - ROOM_OPENS_BEFORE_MS > now || kickOff < first) continue;
      const due = linesOf(fixture).filter(({ at }) => at > spoken && at <= now);
      if (!due.length) continue;
      // What couldn't be said until now will not be said later either.
      writes[SPOKEN] = now;
      Object.assign(writes, trim(String(id), MOST_LINES));
      for (const line of due.slice(-LATE_LINES)) {
        if (!mayTalk(fixture, line)) continue;
        const { at, user, text } = line;
        const key = newMessageKey(at, seededRandom(fnv1a(text)));
        writes[`${CHAT}/${id}/${key}`] = { user, text, ts: at };
      }
    }
    if (Object.keys(writes).length) await database.writeAll(writes);
  };
};
