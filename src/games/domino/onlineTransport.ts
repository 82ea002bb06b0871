import type { OnError, OnValue, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { seatOf } from './roomSeats';
import type { DominoTransport, PlayerHand, PublicRoom } from './types';

/** The road to the server that referees the tables, as `services.domino` offers it. */
interface TableServer {
  /** Never rejects: what went wrong is in the answer. */
  call(body: unknown): Promise<{
    json: { ok?: boolean; error?: string; roomId?: string; code?: string };
  }>;
  subscribePub(roomId: string, onValue: OnValue, onError?: OnError): Stop;
  subscribeHand(roomId: string, name: string, onValue: OnValue, onError?: OnError): Stop;
  setPresence(roomId: string, name: string, connected: boolean): Promise<void>;
  /** The server's time. */
  now(): number;
}

/** The database shows this person no tables, or the server lets them join none. */
export type TableProblem = 'no_access' | 'not_allowed';

interface Options {
  online: TableServer;
  /** The viewer's user name, by which the table knows them. */
  name: string;
  onProblem(id: TableProblem): void;
}

/** What is left of a table that has gone while somebody sat at it. */
export const CLOSED_ROOM = Object.freeze({
  phase: 'closed',
  round: null,
  seats: [],
  events: [],
}) as unknown as PublicRoom;

/** Hand and public record come one after the other; a hand that is ahead waits this long for its record. */
const HOLD_MS = 300;

/** Records are stored in the database as JSON text, or as they are. */
const readRecord = (value: unknown): unknown => {
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value);
  } catch {
    return null;
  }
};

const hasSameTiles = (a: PlayerHand, b: PlayerHand): boolean =>
  a.length === b.length && a.every(tile => b.includes(tile));

/** Whether this is the player's hand at the moment that the public record shows. */
const belongsTo = ({ round, seats }: PublicRoom, hand: PlayerHand, name: string): boolean => {
  const seat = seatOf(seats, name);
  if (!round || seat < 0) return true;
  if (round.result) return hasSameTiles(round.result.hands[seat]!, hand);
  return hand.length === round.handCounts[seat] && !round.chain.some(({ t }) => hand.includes(t));
};

const failure = (id = 'request_failed'): Error => Object.assign(new Error(id), { code: id });

/** Tables with friends, which the server referees. */
export const createOnlineTransport = ({ online, name, onProblem }: Options): DominoTransport => {
  const left = new Set<string>();
  const ask = async (body: object) => {
    const { json } = await online.call(body);
    if (json.error === 'not_allowed') onProblem('not_allowed');
    return json;
  };

  return {
    mode: 'online',

    async createRoom(cfg) {
      const { ok, error, roomId, code = '' } = await ask({ action: 'create', cfg });
      if (ok && roomId) return { roomId, code };
      if (error === 'already_in_room' && roomId) return { roomId, code, resumed: true };
      throw failure(error);
    },

    async joinRoom(code) {
      const { ok, error, roomId } = await ask({ action: 'join', code });
      if (!ok || !roomId) throw failure(error);
      return { roomId };
    },

    async mine() {
      const { ok, roomId, code = '' } = await ask({ action: 'mine' });
      return ok && roomId ? { roomId, code } : null;
    },

    subscribe(roomId, onSnapshot) {
      let pub: PublicRoom | null = null;
      let hand: PlayerHand = [];
      let early: PlayerHand | null = null;
      let waiting: ReturnType<typeof setTimeout> | undefined;
      let isOver = false;
      const stops: Stop[] = [];

      const deliver = (): void => {
        if (pub && !isOver) onSnapshot({ pub, hand, now: online.now() });
      };

      const stop = (): void => {
        isOver = true;
        clearTimeout(waiting);
        for (const end of stops.splice(0)) {
          try {
            end();
          } catch {
            // It is no longer listened to.
          }
        }
      };

      const end = (): void => {
        if (isOver) return;
        stop();
        if (!left.has(roomId)) onSnapshot({ pub: CLOSED_ROOM, hand: [], now: online.now() });
      };

      const takeEarlyHand = (): void => {
        clearTimeout(waiting);
        if (early) hand = early;
        early = null;
      };

      const hearRoom = (value: unknown): void => {
        if (value === null || value === undefined) {
          // No record was ever seen: the server has not published the table yet.
          if (pub) end();
          return;
        }
        const record = readRecord(value);
        if (!isRecord(record)) return;
        pub = record as unknown as PublicRoom;
        if (early && belongsTo(pub, early, name)) takeEarlyHand();
        deliver();
      };

      const hearHand = (value: unknown): void => {
        const record = readRecord(value);
        early = Array.isArray(record) ? (record as PlayerHand) : [];
        clearTimeout(waiting);
        if (!pub || belongsTo(pub, early, name)) {
          takeEarlyHand();
          deliver();
          return;
        }
        // Shown at once, a played tile would leave the hand before it flies.
        waiting = setTimeout(() => {
          takeEarlyHand();
          deliver();
        }, HOLD_MS);
      };

      const onRefused = (): void => {
        if (isOver) return;
        if (pub) {
          // The watch resumes by itself, for example once the sign-in has been renewed: nobody loses a seat over it.
          onSnapshot({ pub, hand, now: online.now(), offline: true });
          return;
        }
        if (!left.has(roomId)) onProblem('no_access');
        end();
      };

      stops.push(online.subscribeHand(roomId, name, hearHand, () => {}));
      stops.push(online.subscribePub(roomId, hearRoom, onRefused));
      return stop;
    },

    async send(roomId, cmd) {
      if (cmd.type === 'leave') left.add(roomId);
      const { ok, error } = await ask({ action: 'cmd', roomId, cmd });
      return ok ? { ok } : { ok: false, error: error ?? 'request_failed' };
    },

    presence(roomId, connected) {
      // The server notices by itself, a little later.
      online.setPresence(roomId, name, connected).catch(() => {});
    },
  };
};
