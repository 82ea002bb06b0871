import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { isId, requireId, STRICT_NAME_PATTERN } from '../../domain/base/idRules';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { isRecord } from '../../domain/base/isRecord';
import {
  checkRoomMessage,
  newMessageKey,
  ROOM_MESSAGE_LIMIT,
  type RoomControl,
  type RoomLeagueSwitches,
  type RoomMute,
} from '../../domain/rooms/roomWindow';
import { QUIET_WRITE, type WriteOptions } from '../database/quietWrite';
import { createReportStore } from './reportStore';
import { ROOM_LEAGUES, watchRoomLeagues } from './roomLeagues';
import { stamp } from './stamp';

export interface ChatMessage {
  user: string;
  text: string;
  /** Server time, ms. */
  ts: number;
  /** Who reported it. */
  rep?: Record<string, true>;
}

const LEAGUE_ID = /^\d{1,6}$/;

const isChatName = (name: unknown): name is string =>
  typeof name === 'string' && STRICT_NAME_PATTERN.test(name);

const requireChatName = (name: string): string => {
  if (!isChatName(name)) throw new Error('Invalid username');
  return name;
};

const requireRoom = (room: unknown): string => requireId(room, 'Invalid match');

export const chatRoomPath = (room: unknown): string => `app_data/matchchat/${requireRoom(room)}`;
const controlPath = (room: unknown): string => `app_data/roomcontrol/${requireRoom(room)}`;
const mutePath = (user: string): string => `app_data/roommutes/${requireChatName(user)}`;

const recordOf = <T>(value: unknown): Record<string, T> =>
  Object.fromEntries(childrenOf(value)) as Record<string, T>;

/** The chat of match rooms and game tables, and what moderators do there. */
export const createRoomStore = (db: DbAdapter) => {
  const reports = createReportStore(db);

  return {
    /** The latest messages, by key. */
    subscribe: (
      room: number | string,
      onMessages: (messages: Record<string, ChatMessage>) => void,
      onError?: OnError,
    ): Stop =>
      db.subscribeLast(
        chatRoomPath(room),
        ROOM_MESSAGE_LIMIT,
        value => onMessages(recordOf(value)),
        onError,
      ),

    /** Returns the message's id. */
    send: async (user: string, room: number | string, typed: string): Promise<string> => {
      const name = requireChatName(user);
      const message = checkRoomMessage(typed);
      if (!message.ok) throw new Error(message.error);
      const path = chatRoomPath(room);
      const put = async (options?: WriteOptions): Promise<string> => {
        const offset = await db.clockReady();
        // The room shows the highest ids, so they mustn't depend on a device's clock, which may be wrong.
        const ts = Date.now() + offset;
        const id = newMessageKey(ts);
        await db.set(`${path}/${id}`, { user: name, text: message.text, ts }, options);
        return id;
      };
      return put(QUIET_WRITE).catch(error => {
        if (!isPermissionDenied(error)) throw error;
        // It may have waited for the line, and rooms refuse old messages.
        return put();
      });
    },

    subscribeControl: (
      room: number | string,
      onControl: (control: RoomControl) => void,
      onError?: OnError,
    ): Stop => db.subscribe(controlPath(room), value => onControl(recordOf(value)), onError),

    /** Two moderators may change one room at the same time, so each only changes what the patch names. */
    setControl: async (room: number | string, patch: RoomControl, by: string): Promise<void> => {
      await db.transact(controlPath(room), stored => {
        const { closed, slow }: RoomControl = { ...recordOf(stored), ...patch };
        if (!closed && !slow) return null;
        return { ...(closed ? { closed } : {}), ...(slow ? { slow } : {}), ...stamp(by) };
      });
    },

    subscribeMute: (
      user: string,
      onMute: (mute: RoomMute | null) => void,
      onError?: OnError,
    ): Stop =>
      isChatName(user)
        ? db.subscribe(mutePath(user), value => onMute(isRecord(value) ? value : null), onError)
        : () => {},

    subscribeMutes: (onMutes: (mutes: Record<string, RoomMute>) => void, onError?: OnError): Stop =>
      db.subscribe('app_data/roommutes', value => onMutes(recordOf(value)), onError),

    mute: async (user: string, ms: number, by: string): Promise<void> => {
      const path = mutePath(user);
      // The room and its rules go by the server's time, whatever the moderator's device says.
      const now = Date.now() + (await db.clockReady());
      await db.set(path, { until: now + ms, ...stamp(by, now) });
    },

    unmute: async (user: string): Promise<void> => db.set(mutePath(user), null),

    subscribeLeagues: (
      onLeagues: (switches: RoomLeagueSwitches) => void,
      onError?: OnError,
    ): Stop => watchRoomLeagues(db, onLeagues, onError),

    setLeagueOff: async (leagueId: number | string, off: boolean, by: string): Promise<void> => {
      if (!LEAGUE_ID.test(String(leagueId))) throw new Error('Invalid league');
      await db.set(`${ROOM_LEAGUES}/${leagueId}`, off ? { off: true, ...stamp(by) } : null);
    },

    /** Whether the person gets alerts for a match. */
    fetchWatch: async (matchId: number | string, user: string): Promise<boolean> =>
      isId(matchId) &&
      isChatName(user) &&
      (await db.get(`app_data/roomwatch/${matchId}/${user}`)) === true,

    setWatch: async (matchId: number | string, user: string, on: boolean): Promise<void> => {
      if (!isId(matchId) || !isChatName(user)) throw new Error('Invalid match');
      await db.set(`app_data/roomwatch/${matchId}/${user}`, on || null);
    },

    remove: async (room: number | string, messageId: string): Promise<void> => {
      const message = requireId(messageId, 'Invalid message');
      await db.set(`${chatRoomPath(room)}/${message}`, null);
    },

    /** Brings back a message that reports have hidden. */
    clearReports: async (room: number | string, messageId: string): Promise<void> => {
      const message = requireId(messageId, 'Invalid message');
      await db.set(`${chatRoomPath(room)}/${message}/rep`, null);
    },

    /** The mark says "Reported, thank you", so it is only set once the report has been accepted. */
    report: async (
      reporter: string,
      room: number | string,
      messageId: string,
      reason = 'inappropriate',
      text = '',
      owner = '',
    ): Promise<void> => {
      if (!isChatName(reporter) || !isId(messageId)) throw new Error('Invalid report');
      const mark = `${chatRoomPath(room)}/${messageId}/rep/${reporter}`;
      const target = { type: 'comment', parts: [`m${room}`, messageId], owner, text } as const;
      await reports.submit(reporter, target, reason);
      await db.set(mark, true);
    },
  };
};
