/*
 * Keeps domino tables in memory and referees them on the spot, with no server behind them. A
 * command passes through reduce, and an accepted room goes to moveOn, which settles it, stores it,
 * sets the timer for its next deadline and only then publishes snapshots; an expired timer enters
 * at the same place. LocalTransport holds a single table for one user, while DominoHub holds many
 * and hands out a transport for each user. Every snapshot pairs the public record with the hand of
 * the one uid it is meant for.
 */
import { makeRng, randomSeed } from './random';
import { create, nextDue, PACE, privateHands, reduce, settle, toPublic } from './room';
import type {
  CommandResult,
  DominoTransport,
  PlayerCommand,
  RefereeContext,
  RoomCommand,
  RoomSnapshot,
  RoomState,
  TablePlayer,
} from './types';
import { isKeyOf } from './values';

type Clock = () => number;
type Listener = (snapshot: RoomSnapshot) => void;

/** Timers may fire a little early. */
const TIMER_SLACK_MS = 5;
const LOCAL_ID = 'local';
const NO_ROOM: CommandResult = { ok: false, error: 'no_room' };

/** A table refereed on this device, with the one timer that keeps its deadlines. */
interface KeptRoom {
  room: RoomState;
  timer: ReturnType<typeof setTimeout> | null;
}

interface Referee {
  ctx: RefereeContext;
  clock: Clock;
}

const stopTimer = (kept: KeptRoom): void => {
  if (kept.timer !== null) clearTimeout(kept.timer);
  kept.timer = null;
};

/** The timer is set before anybody hears of the change, as a listener may send the next command. */
const moveOn = (kept: KeptRoom, room: RoomState, referee: Referee, publish: () => void): void => {
  // One reading of the clock serves both settle and nextDue, so the deadline is looked up for the
  // very moment up to which the room was settled.
  const now = referee.clock();
  kept.room = settle(room, now, referee.ctx);
  stopTimer(kept);
  const due = nextDue(kept.room, now);
  if (due !== null) {
    // A deadline 1,000 ms ahead waits 1,005 ms, and one already past waits 5 ms instead of a
    // negative time. Without the slack an early timer would find nothing due yet.
    const wait = Math.max(0, due - now) + TIMER_SLACK_MS;
    // The callback reads kept.room when it fires, so a pace that setPace has put in meanwhile
    // isn't overwritten by an older room.
    kept.timer = setTimeout(() => moveOn(kept, kept.room, referee, publish), wait);
  }
  publish();
};

const apply = (
  kept: KeptRoom,
  command: RoomCommand,
  referee: Referee,
  publish: () => void,
): CommandResult => {
  // A refusal returns before anything is stored: room, timer and listeners stay as they were.
  const answer = reduce(kept.room, command, referee.clock(), referee.ctx);
  if (!answer.ok) return answer;
  moveOn(kept, answer.room, referee, publish);
  return { ok: true };
};

const snapshotFor = (room: RoomState, uid: string, clock: Clock): RoomSnapshot => {
  // Hands are keyed by uid, so the own-property check below keeps a uid such as "constructor" from
  // reaching an inherited member; a uid without a hand gets an empty one.
  const hands = privateHands(room);
  return {
    pub: toPublic(room),
    hand: Object.hasOwn(hands, uid) ? hands[uid]! : [],
    now: clock(),
  };
};

/** One listener's fault must not keep the table from the others. */
const tell = (listeners: Iterable<Listener>, snapshot: RoomSnapshot): void => {
  // The copy fixes who is told: a listener that subscribes others while it runs doesn't lengthen
  // this loop.
  for (const listener of [...listeners]) {
    try {
      listener(snapshot);
    } catch (error) {
      console.error(error);
    }
  }
};

/** One table on this device, against bots. */
export const LocalTransport = (user: TablePlayer, clock: Clock = Date.now): DominoTransport => {
  const referee: Referee = { ctx: { rng: makeRng(randomSeed()) }, clock };
  const listeners = new Set<Listener>();
  let kept: KeptRoom | null = null;
  const publish = () => {
    if (kept) tell(listeners, snapshotFor(kept.room, user.uid, clock));
  };
  const forget = () => {
    if (kept) stopTimer(kept);
    kept = null;
  };

  return {
    mode: 'local',
    async createRoom(cfg) {
      // The old timer must stop before its table is dropped, or it would go on playing a table
      // nobody can reach. Listeners stay and will hear the new table.
      forget();
      if (typeof cfg?.seed === 'number') referee.ctx.rng = makeRng(cfg.seed);
      const settings = { fillBots: true, ...cfg };
      const room = create({ id: LOCAL_ID, host: user, cfg: settings }, clock());
      kept = { room, timer: null };
      return { roomId: LOCAL_ID, code: room.code };
    },
    async joinRoom() {
      throw new Error('Local games cannot be joined');
    },
    subscribe(_roomId, onSnapshot) {
      listeners.add(onSnapshot);
      publish();
      return () => listeners.delete(onSnapshot);
    },
    async send(_roomId, command) {
      // The uid comes last in the spread, so a command can't speak for another player.
      return kept ? apply(kept, { ...command, uid: user.uid }, referee, publish) : NO_ROOM;
    },
    setPace(pace) {
      if (!kept || !isKeyOf(PACE, pace)) return;
      kept.room = { ...kept.room, cfg: { ...kept.room.cfg, pace } };
    },
    destroy() {
      forget();
      listeners.clear();
    },
  };
};

interface HubRoom extends KeptRoom {
  /** Each player's listeners. */
  subs: Map<string, Set<Listener>>;
}

/** Several tables and several players on one device, as the server keeps them. */
export const DominoHub = (clock: Clock = Date.now) => {
  const referee: Referee = { ctx: { rng: makeRng(randomSeed()) }, clock };
  const rooms = new Map<string, HubRoom>();
  const idByCode = new Map<string, string>();

  const command = (entry: HubRoom, { uid }: TablePlayer, sent: PlayerCommand): CommandResult =>
    apply(entry, { ...sent, uid }, referee, () => {
      for (const [player, listeners] of entry.subs) {
        tell(listeners, snapshotFor(entry.room, player, clock));
      }
    });

  const transportFor = (user: TablePlayer): DominoTransport => ({
    mode: 'online',
    async createRoom(cfg) {
      // With two tables kept, the next is r3. Ids differ only as long as tables stay in the map.
      const roomId = `r${rooms.size + 1}`;
      const room = create({ id: roomId, host: user, cfg }, clock());
      rooms.set(roomId, { room, subs: new Map(), timer: null });
      idByCode.set(room.code, roomId);
      return { roomId, code: room.code };
    },
    async joinRoom(code) {
      // Codes match in any case; text that is no known code is tried unchanged as a room id.
      const roomId = idByCode.get(code.toUpperCase()) ?? code;
      const entry = rooms.get(roomId);
      if (!entry) throw new Error('room_not_found');
      const { name, avatar = '' } = user;
      const answer = command(entry, user, { type: 'join', name, avatar });
      if (!answer.ok) throw new Error(answer.error);
      return { roomId };
    },
    subscribe(roomId, onSnapshot) {
      const entry = rooms.get(roomId);
      if (!entry) return () => {};
      const listeners = entry.subs.get(user.uid) ?? new Set();
      entry.subs.set(user.uid, listeners.add(onSnapshot));
      // Only the newcomer is told here, as nothing has changed for the others.
      onSnapshot(snapshotFor(entry.room, user.uid, clock));
      return () => listeners.delete(onSnapshot);
    },
    async send(roomId, sent) {
      const entry = rooms.get(roomId);
      return entry ? command(entry, user, sent) : NO_ROOM;
    },
    presence(roomId, connected) {
      const entry = rooms.get(roomId);
      if (entry) command(entry, user, { type: 'presence', connected: Boolean(connected) });
    },
  });

  return { rooms, transportFor };
};

/** Both as one object, for the page's globals. */
export const DominoLocal = { LocalTransport, DominoHub };
