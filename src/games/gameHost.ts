import type { Services } from '../core/services';
import { GAME_ID_PATTERN, type GameStore } from '../core/stores/gameStore';
import type { ChatMessage } from '../core/stores/roomStore';
import type { OnError, Stop } from '../domain/base/dbAdapter';
import { ROOM_MAX_LEN, ROOM_MIN_COOLDOWN_MS, type RoomMute } from '../domain/rooms/roomWindow';
import type { GameEntry } from './registry';

/** Version of the host object that every game is handed. */
export const HOST_API_VERSION = 1;

const TABLE_ID = /^[A-Za-z0-9_-]{1,24}$/;

/** The chat at a game's tables. It is stored and moderated like that of match rooms. */
interface TableTalk {
  room(table: string): string;
  readonly limits: { readonly maxLen: number; readonly cooldownMs: number };
  subscribe(
    table: string,
    onMessages: (messages: Record<string, ChatMessage>) => void,
    onError?: OnError,
  ): Stop;
  /** Returns the message's key. */
  send(table: string, text: string): Promise<string>;
  remove(table: string, messageId: string): Promise<void>;
  report(
    table: string,
    messageId: string,
    reason: string,
    text: string,
    owner: string,
  ): Promise<void>;
  subscribeMute(onMute: (mute: RoomMute | null) => void, onError?: OnError): Stop;
}

/** All that a game knows about the app. None of it can be changed. */
export interface GameHost {
  readonly version: number;
  readonly game: { readonly id: string; readonly title: string };
  readonly user: {
    readonly name: string;
    readonly isAdmin: boolean;
    readonly roles: readonly string[];
  };
  readonly db: GameStore;
  readonly chat: TableTalk;
  /** The way to tables that the server referees; null for games without any. */
  readonly online: Services['domino'] | null;
  readonly voice: { readonly available: boolean; readonly reason: string };
  /** Opens a route within the game. */
  navigate(sub?: string): void;
  /** Back to the list of games. */
  leave(): void;
  /** A link for friends to a route within the game. */
  link(sub?: string): string;
}

export interface GameProps {
  host: GameHost;
  /** What follows the game's id in the address; empty when nothing does. */
  route: string;
}

export interface HostOptions {
  game: Pick<GameEntry, 'id' | 'title' | 'rules'>;
  name: string;
  isAdmin?: boolean;
  roles?: readonly string[];
  services: Pick<Services, 'games' | 'room'> & Partial<Pick<Services, 'domino'>>;
  go?(route: string): void;
}

export const isTableId = (table: string): boolean => TABLE_ID.test(table);

export const tableRoomId = (gameId: string, table: string): string => {
  if (!GAME_ID_PATTERN.test(gameId) || !isTableId(table)) throw new Error('Invalid table');
  return `g-${gameId}-${table}`;
};

const createTalk = (gameId: string, name: string, room: Services['room']): TableTalk => {
  const roomOf = (table: string): string => tableRoomId(gameId, table);
  return Object.freeze<TableTalk>({
    room: roomOf,
    limits: Object.freeze({ maxLen: ROOM_MAX_LEN, cooldownMs: ROOM_MIN_COOLDOWN_MS }),
    subscribe: (table, onMessages, onError) => room.subscribe(roomOf(table), onMessages, onError),
    send: async (table, text) => room.send(name, roomOf(table), text),
    remove: async (table, messageId) => room.remove(roomOf(table), messageId),
    report: async (table, ...report) => room.report(name, roomOf(table), ...report),
    subscribeMute: (onMute, onError) => room.subscribeMute(name, onMute, onError),
  });
};

export const makeGameHost = ({
  game: { id, title, rules },
  name,
  isAdmin = false,
  roles = [],
  services,
  go = () => {},
}: HostOptions): GameHost => {
  const routeTo = (sub = ''): string => {
    const rest = sub.replace(/^\/+/, '');
    return rest ? `games/${id}/${rest}` : `games/${id}`;
  };
  return Object.freeze<GameHost>({
    version: HOST_API_VERSION,
    game: Object.freeze({ id, title }),
    user: Object.freeze({ name: name || '', isAdmin, roles: Object.freeze([...roles]) }),
    db: services.games.scope(id),
    chat: createTalk(id, name, services.room),
    online: (rules && services.domino) || null,
    voice: Object.freeze({ available: false, reason: 'not-built-yet' }),
    navigate: sub => go(routeTo(sub)),
    leave: () => go('games'),
    link: sub => `${globalThis.location?.origin ?? ''}/#/${routeTo(sub)}`,
  });
};
