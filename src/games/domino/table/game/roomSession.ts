import { watchLine } from '../../../../core/line/line';
import { replacedSeatOf, seatOf } from '../../roomSeats';
import type {
  CommandResult,
  DominoTransport,
  PlayerCommand,
  PublicRoom,
  RoomSnapshot,
} from '../../types';
import type { TellHost } from './mountOptions';
import { createTicks } from './ticks';

interface Hooks {
  uid: string;
  tellHost: TellHost;
  onSnapshot(snapshot: RoomSnapshot): void;
}

interface OpenRoom {
  transport: DominoTransport;
  roomId: string;
  stop?: () => void;
  /** The last news of the table. */
  snapshot?: RoomSnapshot;
}

const isPageShown = (): boolean => document.visibilityState === 'visible';

/** The table believes that the player is gone, or a bot plays on without knowing that they are back. */
const isMissed = ({ seats }: PublicRoom, uid: string): boolean => {
  const me = seats[seatOf(seats, uid)];
  return me ? !me.connected : replacedSeatOf(seats, uid)?.rejoinReady === false;
};

/** The table's own news shows that the player's command was carried out. */
const hasHappened = ({ type }: PlayerCommand, uid: string, since: number, now: PublicRoom) =>
  now.events.some(
    event =>
      event.n > since &&
      event.k === type &&
      'seat' in event &&
      event.seat === seatOf(now.seats, uid),
  );

/** The one room that the player is in, on this device or on the server. */
export const createRoomSession = ({ uid, tellHost, onSnapshot }: Hooks) => {
  let open: OpenRoom | null = null;
  let skew = 0;
  /** What the host was told last. */
  let announced = '';

  const tellPresence = (isHere: boolean, room = open): void => {
    try {
      room?.transport.presence?.(room.roomId, isHere);
    } catch {
      // The server notices by itself, a little later.
    }
  };

  /** The table stays as it was, and says that the connection is lost until the next news, or any answer, arrives. */
  const showLine = (room: OpenRoom, isLost: boolean): void => {
    const { snapshot } = room;
    if (room !== open || !snapshot || Boolean(snapshot.offline) === isLost) return;
    room.snapshot = { ...snapshot, offline: isLost };
    onSnapshot(room.snapshot);
  };

  const send = async (command: PlayerCommand): Promise<CommandResult> => {
    const room = open;
    if (!room) return { ok: false, error: 'no_room' };
    const before = room.snapshot;
    const answer = await room.transport.send(room.roomId, command);
    if (room.transport.mode !== 'online') return answer;
    const isUnanswered = !answer.ok && answer.error === 'network';
    const { snapshot } = room;
    // News that came in the meantime says more than an answer that got lost.
    const hasNews = snapshot !== before && !snapshot?.offline;
    if (!isUnanswered || !hasNews) showLine(room, isUnanswered);
    const isDone =
      isUnanswered && before && snapshot && hasHappened(command, uid, before.pub.seq, snapshot.pub);
    return isDone ? { ok: true } : answer;
  };

  const ticks = createTicks({
    uid,
    now: () => Date.now() + skew,
    sendTick: () => send({ type: 'tick' }),
  });

  const announce = ({ phase, seats, hostUid, code }: PublicRoom, roomId: string): void => {
    if (phase === 'closed') return;
    const seat = seatOf(seats, uid);
    const host = hostUid === uid;
    const key = [roomId, seat, host].join(':');
    if (seat < 0 || key === announced) return;
    announced = key;
    tellHost('room', { id: roomId, code, seat, host });
  };

  const hear = (room: OpenRoom, snapshot: RoomSnapshot): void => {
    if (room !== open) return;
    skew = (snapshot.now ?? Date.now()) - Date.now();
    room.snapshot = snapshot;
    if (room.transport.mode === 'online') {
      ticks.follow(snapshot.pub);
      announce(snapshot.pub, room.roomId);
      // After a lost connection, the others would otherwise vote on somebody who is playing.
      if (isMissed(snapshot.pub, uid) && isPageShown()) tellPresence(true);
    }
    onSnapshot(snapshot);
  };

  const close = (): void => {
    if (!open) return;
    const { transport, roomId, stop } = open;
    open = null;
    ticks.stop();
    if (announced) tellHost('room_leave', { id: roomId });
    announced = '';
    try {
      stop?.();
    } catch {
      // Nobody listens to it any more, even if it can't be ended.
    }
    // A game on this device ends with its table.
    if (transport.mode === 'local') transport.destroy?.();
  };

  /** The seat stays the player's, but the others see that nobody is there. */
  const stepOut = (): void => {
    const left = open;
    close();
    tellPresence(false, left);
  };

  const onVisibility = (): void => tellPresence(isPageShown());
  const onLineBack = (): void => tellPresence(true);
  const onGone = (): void => tellPresence(false);
  document.addEventListener('visibilitychange', onVisibility);
  window.addEventListener('online', onLineBack);
  window.addEventListener('offline', onGone);
  window.addEventListener('pagehide', onGone);
  const stopWatching = watchLine(since => {
    if (open?.transport.mode === 'online') showLine(open, since !== null);
  });

  return {
    open(transport: DominoTransport, roomId: string): void {
      close();
      const room: OpenRoom = { transport, roomId };
      open = room;
      const stop = transport.subscribe(roomId, snapshot => hear(room, snapshot));
      // The first snapshot may have ended it.
      if (open !== room) {
        stop();
        return;
      }
      room.stop = stop;
      if (transport.mode === 'online') tellPresence(isPageShown());
    },
    close,
    stepOut,
    get roomId(): string {
      return open?.roomId ?? '';
    },
    get mode(): DominoTransport['mode'] | undefined {
      return open?.transport.mode;
    },
    /** The referee's clock minus this device's. */
    skew: (): number => skew,
    send,
    end(): void {
      stepOut();
      document.removeEventListener('visibilitychange', onVisibility);
      window.removeEventListener('online', onLineBack);
      window.removeEventListener('offline', onGone);
      stopWatching();
      window.removeEventListener('pagehide', onGone);
    },
  };
};

export type RoomSession = ReturnType<typeof createRoomSession>;
