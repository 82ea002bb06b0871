import type { DbAdapter, OnError, OnValue, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { sameJson } from '../../domain/base/sameJson';
import { withHeadStart } from '../line/headStart';
import { serverNow } from '../line/serverNow';
import { askSurely } from '../session/askSurely';
import { idTokenOnDemand } from '../session/idToken';
import { askServer, type Request, type ServerAnswer } from '../session/server';

export const DOMINO_API_PATH = '/api/domino';
export const DOMINO_TIMEOUT_MS = 12_000;
export const DOMINO_ROOM_PATTERN = /^[A-Za-z0-9_-]{16}$/;
export const DOMINO_NAME_PATTERN = /^[^.$#[\]/\x00-\x1f\x7f]{1,40}$/;

interface DominoReply {
  ok?: boolean;
  /** An id for which the game has a text. */
  error?: string;
  roomId?: string;
  code?: string;
  [field: string]: unknown;
}

export interface DominoCallResult {
  /** 401 without a sign-in, 0 without an answer. */
  status: number;
  json: DominoReply;
}

interface Options {
  getToken?(): Promise<string | null>;
  fetchFn?: Request;
  timeoutMs?: number;
}

const ASK_FOR_TABLE = { action: 'mine' };

/** An adapter may come without a clock or presence. */
type DominoDatabase = Pick<DbAdapter, 'subscribe'> &
  Partial<Pick<DbAdapter, 'setPresence' | 'clockOffset'>>;

export const idTokenForDomino = idTokenOnDemand;

/** What went wrong if the answer can't be read, judged by its status. */
const problemOf = ({ status, ok }: ServerAnswer): string => {
  if (!status) return 'network';
  if (status === 401) return 'sign_in_first';
  return ok ? 'bad_answer' : 'request_failed';
};

const roomPath = (area: string, roomId: string): string => {
  if (!DOMINO_ROOM_PATTERN.test(roomId)) throw new Error('bad_room');
  return `game_domino/${area}/${roomId}`;
};

const playerPath = (area: string, roomId: string, name: string): string => {
  const room = roomPath(area, roomId);
  if (!DOMINO_NAME_PATTERN.test(name)) throw new Error('name_not_supported');
  return `${room}/${name}`;
};

/** The way to the tables that the server referees. */
export const createDominoClient = (
  db: DominoDatabase,
  { getToken = idTokenForDomino, fetchFn, timeoutMs = DOMINO_TIMEOUT_MS }: Options = {},
) => {
  const send = async (body: unknown, ask: typeof askServer): Promise<DominoCallResult> => {
    const answer = await ask(DOMINO_API_PATH, {
      body,
      getToken,
      request: fetchFn,
      timeoutMs,
    });
    const json = (answer.status && answer.body) || { ok: false, error: problemOf(answer) };
    return { status: answer.status, json };
  };
  const openTable = withHeadStart(() => send(ASK_FOR_TABLE, askServer));

  return Object.freeze({
    getToken,

    /** Never rejects: what went wrong is in the answer. */
    call: (body: unknown): Promise<DominoCallResult> => {
      if (sameJson(body, ASK_FOR_TABLE)) return openTable.ask();
      // Whatever happens at a table shows there.
      const isNewTable = isRecord(body) && body.action === 'create';
      return send(body, isNewTable ? askSurely : askServer);
    },

    /** For the tap that opens the game, whose first request is for the table where the player still has a seat. */
    askForTable: async (): Promise<void> => openTable.askAhead(),

    subscribePub: (roomId: string, onValue: OnValue, onError?: OnError): Stop =>
      db.subscribe(`${roomPath('rooms', roomId)}/pub`, onValue, onError),

    /** The player's own tiles; nobody may see anybody else's. */
    subscribeHand: (roomId: string, name: string, onValue: OnValue, onError?: OnError): Stop =>
      db.subscribe(playerPath('hands', roomId, name), onValue, onError),

    setPresence: async (roomId: string, name: string, connected: boolean): Promise<void> =>
      db.setPresence?.(playerPath('presence', roomId, name), connected),

    /** The server's time, by which a table's deadlines count. */
    now: (): number => serverNow(db),
  });
};
