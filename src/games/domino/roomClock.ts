import { chooseAction } from './bots';
import { openDropVote, resolveDropVote } from './roomDrop';
import { afterGameEnd, afterRoundEnd, applyMove, resolveGigaVote, scheduleTurn } from './roomFlow';
import { isHuman, pushEvent, seatOf } from './roomSeats';
import { publicView } from './round';
import { T } from './timings';
import type {
  Deadline,
  PublicRoom,
  RoomState,
  RoundAction,
  RoundError,
  RoundState,
  SeatIndex,
  Step,
} from './types';

/** A player's own tick comes this long after the due time, everybody else's as a fallback. */
export const TICK_OWNER_MS = 250;
export const TICK_FALLBACK_MS = 3_000;

/** Turns that may run out in a row before a bot's mind plays for a person. */
const MISSED_TURNS = 2;

const chooseFor = ({ room, rng }: Step, round: RoundState, seat: SeatIndex): RoundAction | null => {
  const player = room.seats[seat]!;
  const level = player.bot ? (player.level ?? room.cfg.botLevel) : 'medium';
  const options = { memory: room.botMem, timeMs: room.cfg.botTimeMs };
  return chooseAction(publicView(round, seat), level, rng, options);
};

/** When a person's turn runs out, it is played for them; after two in a row they count as away. */
const playOut = (
  step: Step,
  round: RoundState,
  deadline: Extract<Deadline, { seat: SeatIndex }>,
): RoundError | 'noop' | undefined => {
  const { room } = step;
  const { kind, seat } = deadline;
  if (kind === 'auto') {
    return applyMove(step, seat, { type: round.boneyard.length ? 'draw' : 'pass' });
  }
  const action = chooseFor(step, round, seat);
  if (!action) return 'noop';
  if (kind === 'turn') {
    const player = room.seats[seat]!;
    player.timeouts += 1;
    if (player.timeouts >= MISSED_TURNS) player.away = true;
    pushEvent(room, { k: 'timeout', seat });
  }
  return applyMove(step, seat, action);
};

/** Does what has come due, one thing at a time. */
export const tick = (step: Step): RoundError | 'noop' | undefined => {
  const { room, now } = step;
  const { deadline, dropVote, round } = room;
  const gone = room.seats.findIndex(
    player => isHuman(player) && !player.connected && now - player.lastSeen > T.grace,
  );
  if (gone >= 0 && !dropVote && room.phase !== 'lobby') openDropVote(step, gone);
  else if (dropVote && now >= dropVote.deadline) resolveDropVote(step);
  else if (!deadline || now < deadline.at) return 'noop';
  else if (deadline.kind === 'vote') resolveGigaVote(step);
  else if (deadline.kind === 'next') {
    if (room.phase === 'roundEnd') afterRoundEnd(step);
    else afterGameEnd(step);
  } else if (round?.status !== 'playing' || round.turn !== deadline.seat) scheduleTurn(step, 0);
  else return playOut(step, round, deadline);
};

type ClockRoom = Pick<PublicRoom | RoomState, 'phase' | 'deadline' | 'seats'> & {
  dropVote: { deadline: number } | null;
};

/**
 * When a tick may next have something to do, or null. Somebody who is gone brings on a drop vote, but
 * not while one is open, nor in the lobby: there, a moment that has already passed would call for
 * ticks without end that change nothing.
 */
export const nextDue = (room: ClockRoom, now: number): number | null => {
  if (room.phase === 'closed') return null;
  const times: number[] = [];
  if (room.deadline) times.push(room.deadline.at);
  if (room.dropVote) times.push(room.dropVote.deadline);
  else {
    for (const player of room.seats) {
      if (!isHuman(player) || player.connected) continue;
      const at = player.lastSeen + T.grace + 1;
      if (room.phase !== 'lobby' || at > now) times.push(at);
    }
  }
  return times.length ? Math.min(...times) : null;
};

/** The seat whose player sends the table's ticks, or -1. */
export const tickOwner = ({ seats }: Pick<PublicRoom, 'seats'>): SeatIndex =>
  seats.findIndex(player => isHuman(player) && player.connected);

interface TickPlan {
  owner: SeatIndex;
  mine: boolean;
  delay: number;
}

/** When this player should send a tick. Ask again after every update and after every tick. */
export const tickPlan = (
  room: ClockRoom | null | undefined,
  uid: string,
  now: number,
): TickPlan | null => {
  const due = room ? nextDue(room, now) : null;
  if (!room || due === null) return null;
  const owner = tickOwner(room);
  const mine = owner >= 0 && owner === seatOf(room.seats, uid);
  const delay = Math.max(0, due - now) + (mine ? TICK_OWNER_MS : TICK_FALLBACK_MS);
  return { owner, mine, delay };
};
