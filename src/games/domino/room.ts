import { makeRng, randomSeed } from './random';
import { TICK_FALLBACK_MS, TICK_OWNER_MS, tickOwner, tickPlan } from './roomClock';
import { COMMANDS, takeBack } from './roomCommands';
import type { Handler } from './roomLobby';
import { clientView, EVENTS_KEEP, importBank, privateHands, toPublic } from './roomPublish';
import { emptySeat } from './roomSeats';
import { withDefaults } from './rulesConfig';
import { BANTER, BANTER_CATS, BANTER_MORE, BANTER_N, FAMS } from './talk/counts';
import { explainPlay } from './talk/director';
import { copyMemory } from './talk/lineIds';
import { pairInfo } from './tickets';
import { PACE, T } from './timings';
import {
  BOT_LEVELS,
  type PlayerCommand,
  type RefereeContext,
  type RoomAnswer,
  type RoomCommand,
  type RoomState,
  type TableConfig,
  type TablePlayer,
  type TableWishes,
} from './types';
import { copyPlain, isKeyOf } from './values';

export * from './roomClock';
export * from './roomPublish';
export { pairInfo } from './tickets';
export * from './timings';

type TableDefaults = Omit<TableConfig, 'seats' | 'mode' | 'handSize' | 'targets' | 'matchWins'>;

const TABLE_DEFAULTS: TableDefaults = {
  fillBots: true,
  botLevel: 'hard',
  turnSeconds: 30,
  botTimeMs: 250,
  isPrivate: true,
  pace: 'normal',
  direction: 'cw',
  banter: 'off',
  offerOpen: false,
};

const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 5;
const MOST_TICKS = 12;

/** Not drawn from the table's generator, so that the same deal can be played under another code. */
const roomCode = (): string =>
  Array.from(
    { length: CODE_LENGTH },
    () => CODE_LETTERS[Math.floor(Math.random() * CODE_LETTERS.length)],
  ).join('');

/**
 * Targets, times and the seed stay as the creator gave them: whoever serves a table to others passes
 * on checked settings only, and never a seed.
 */
const tableConfig = (wishes?: TableWishes): TableConfig => {
  const cfg = withDefaults({ ...TABLE_DEFAULTS, ...copyPlain(wishes) });
  return {
    ...cfg,
    botLevel: BOT_LEVELS.includes(cfg.botLevel) ? cfg.botLevel : 'hard',
    pace: isKeyOf(PACE, cfg.pace) ? cfg.pace : 'normal',
    banter: isKeyOf(BANTER, cfg.banter) ? cfg.banter : 'off',
    direction: cfg.direction === 'ccw' ? 'ccw' : 'cw',
    offerOpen: cfg.offerOpen === true,
  };
};

interface RoomSpec {
  id?: string | null;
  code?: string;
  host: TablePlayer;
  cfg?: TableWishes;
}

/** A new table in its lobby, with the host on the first seat. */
export const create = ({ id, code, host, cfg: wishes }: RoomSpec, now: number): RoomState => {
  const cfg = tableConfig(wishes);
  const seats = Array.from({ length: cfg.seats }, emptySeat);
  Object.assign(seats[0]!, {
    uid: host.uid,
    name: host.name || 'Host',
    avatar: host.avatar || '',
    connected: true,
    lastSeen: now,
    ready: true,
  });
  return {
    v: 1,
    id: id ?? null,
    code: code || roomCode(),
    createdAt: now,
    cfg,
    phase: 'lobby',
    hostUid: host.uid,
    seats,
    session: null,
    round: null,
    deadline: null,
    acks: {},
    votes: {},
    dropVote: null,
    bank: {},
    events: [],
    seq: 0,
    emote: null,
    closedReason: null,
    botMem: {},
  };
};

/** Copies what commands write into. All else in a room is replaced whole, so the copy may share it. */
const workingCopy = (room: RoomState): RoomState => ({
  ...room,
  seats: room.seats.map(seat => ({ ...seat })),
  events: [...room.events],
  acks: { ...room.acks },
  votes: { ...room.votes },
  dropVote: copyPlain(room.dropVote),
  bank: copyPlain(room.bank),
  botMem: copyMemory(room.botMem),
});

/**
 * The only way a table changes. Returns the new record, the very same one when nothing was due, or
 * why not. The commands of one room are applied one after the other.
 */
export const reduce = (
  room: RoomState,
  command: RoomCommand,
  now: number,
  ctx: RefereeContext = {},
): RoomAnswer => {
  if (!isKeyOf(COMMANDS, command.type)) return { ok: false, error: 'unknown_command' };
  if (room.phase === 'closed' && command.type !== 'presence') {
    return { ok: false, error: 'room_closed' };
  }
  ctx.rng ??= makeRng(randomSeed());
  const copy = workingCopy(room);
  const handler = COMMANDS[command.type] as Handler<PlayerCommand['type']>;
  const step = { room: copy, now, rng: ctx.rng };
  takeBack(step, command);
  const outcome = handler(step, command);
  if (outcome === 'noop') return { ok: true, room, noop: true };
  if (outcome) return { ok: false, error: outcome };
  copy.seq += 1;
  return { ok: true, room: copy };
};

/** Does all that is due at this moment, within reason. */
export const settle = (room: RoomState, now: number, ctx?: RefereeContext): RoomState => {
  let last = room;
  for (let ticks = 0; ticks < MOST_TICKS; ticks++) {
    const answer = reduce(last, { type: 'tick' }, now, ctx);
    if (!answer.ok || answer.noop) break;
    last = answer.room;
  }
  return last;
};

/** The referee as one object, for the page's globals. */
export const DominoRoom = {
  T,
  PACE,
  BANTER,
  BANTER_CATS,
  BANTER_N,
  BANTER_MORE,
  FAMS,
  explainPlay,
  EVENTS_KEEP,
  TICK_OWNER_MS,
  TICK_FALLBACK_MS,
  tickOwner,
  tickPlan,
  create,
  reduce,
  settle,
  toPublic,
  privateHands,
  clientView,
  importBank,
  pairInfo,
};
