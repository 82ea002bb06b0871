import { clamp } from '../../domain/base/clamp';
import { closeRoom, startRound } from './roomFlow';
import { emptySeat, isHuman, pushEvent, seatBot, seatOf, welcomeBack } from './roomSeats';
import { withDefaults } from './rulesConfig';
import { newSession } from './session';
import { BANTER } from './talk/counts';
import { PACE } from './timings';
import {
  BOT_LEVELS,
  type PlayerCommand,
  type RoomCommand,
  type RoomError,
  type RoomState,
  type Seat,
  type Step,
  type TableConfig,
  type TableWishes,
} from './types';
import { isKeyOf, textOf, wholeNumber } from './values';

/**
 * What players and the host do before the game. A command comes from another device and may hold
 * anything, so each value is checked before it counts.
 */

type CommandOf<Type extends PlayerCommand['type']> = RoomCommand & { type: Type };

/** Nothing when all went well. After a refusal, whatever was changed is dropped. */
export type Outcome = RoomError | 'noop' | undefined;
export type Handler<Type extends PlayerCommand['type']> = (
  step: Step,
  command: CommandOf<Type>,
) => Outcome;

const seatAt = ({ seats }: RoomState, index: unknown): Seat | undefined =>
  Number.isInteger(index) ? seats[index as number] : undefined;

const hostInLobby = (room: RoomState, uid: string): RoomError | undefined => {
  if (uid !== room.hostUid) return 'host_only';
  return room.phase === 'lobby' ? undefined : 'not_in_lobby';
};

export const join: Handler<'join'> = ({ room, now }, { uid, name, avatar }) => {
  let seat = seatOf(room.seats, uid);
  if (seat < 0) {
    if (room.phase !== 'lobby') return 'game_in_progress';
    seat = room.seats.findIndex(player => !isHuman(player));
    if (seat < 0) return 'room_full';
    room.seats[seat] = {
      ...emptySeat(),
      uid,
      name: textOf(name) || 'Player',
      avatar: textOf(avatar),
    };
  }
  welcomeBack(room, seat, now);
  pushEvent(room, { k: 'join', seat });
};

export const sit: Handler<'sit'> = ({ room }, { uid, seat }) => {
  if (room.phase !== 'lobby') return 'not_in_lobby';
  const from = seatOf(room.seats, uid);
  if (from < 0) return 'not_seated';
  const target = seatAt(room, seat);
  if (!target) return 'bad_seat';
  if (isHuman(target)) return 'seat_taken';
  room.seats[seat] = { ...room.seats[from]!, ready: false };
  room.seats[from] = emptySeat();
};

export const ready: Handler<'ready'> = ({ room }, command) => {
  const seat = seatOf(room.seats, command.uid);
  if (seat < 0) return 'not_seated';
  room.seats[seat]!.ready = Boolean(command.ready);
};

/** How each setting may be changed; the others are fixed when the table is made. */
const wishedConfig = (cfg: TableConfig, wishes: TableWishes): TableConfig => {
  const next = { ...cfg };
  const { mode, botLevel, pace, direction, banter, fillBots, isPrivate } = wishes;
  if (mode) next.mode = mode === 'solo' ? 'solo' : 'teams';
  next.seats = wholeNumber(wishes.seats) || cfg.seats;
  if (botLevel && BOT_LEVELS.includes(botLevel)) next.botLevel = botLevel;
  if (isKeyOf(PACE, pace)) next.pace = pace;
  if (direction === 'cw' || direction === 'ccw') next.direction = direction;
  if (isKeyOf(BANTER, banter)) next.banter = banter;
  const turnSeconds = wholeNumber(wishes.turnSeconds);
  if (turnSeconds) next.turnSeconds = clamp(turnSeconds, 10, 90);
  if (typeof fillBots === 'boolean') next.fillBots = fillBots;
  if (typeof isPrivate === 'boolean') next.isPrivate = isPrivate;
  return withDefaults(next);
};

/** People whose seats are removed move to the first empty ones. */
const fitSeats = (seats: readonly Seat[], count: number): Seat[] => {
  const kept = Array.from({ length: count }, (_, index) => seats[index] ?? emptySeat());
  for (const player of seats.slice(count).filter(isHuman)) {
    const free = kept.findIndex(seat => seat.uid === null);
    if (free >= 0) kept[free] = player;
  }
  return kept;
};

export const config: Handler<'config'> = ({ room }, { uid, cfg }) => {
  const refusal = hostInLobby(room, uid);
  if (refusal) return refusal;
  room.cfg = wishedConfig(room.cfg, cfg ?? {});
  room.seats = fitSeats(room.seats, room.cfg.seats);
};

export const addBot: Handler<'addBot'> = ({ room }, { uid, seat, level }) => {
  const refusal = hostInLobby(room, uid);
  if (refusal) return refusal;
  const index = seat ?? room.seats.findIndex(player => player.uid === null);
  const target = seatAt(room, index);
  if (!target || isHuman(target)) return 'seat_taken';
  seatBot(room, index, level && BOT_LEVELS.includes(level) ? level : room.cfg.botLevel);
};

export const removeBot: Handler<'removeBot'> = ({ room }, { uid, seat }) => {
  const refusal = hostInLobby(room, uid);
  if (refusal) return refusal;
  if (!seatAt(room, seat)?.bot) return 'not_a_bot';
  room.seats[seat] = emptySeat();
};

export const kick: Handler<'kick'> = ({ room }, { uid, seat }) => {
  const refusal = hostInLobby(room, uid);
  if (refusal) return refusal;
  const target = seatAt(room, seat);
  if (!isHuman(target) || target.uid === room.hostUid) return 'cannot_kick';
  room.seats[seat] = emptySeat();
};

export const start: Handler<'start'> = (step, { uid }) => {
  const { room, now } = step;
  if (uid !== room.hostUid) return 'host_only';
  if (room.phase !== 'lobby') return 'already_started';
  if (room.seats.some(player => isHuman(player) && !player.ready)) return 'players_not_ready';
  if (room.cfg.fillBots) {
    room.seats.forEach((player, seat) => {
      if (player.uid === null) seatBot(room, seat, room.cfg.botLevel);
    });
  }
  if (room.seats.some(player => player.uid === null)) return 'seats_not_filled';
  if (!room.seats.some(isHuman)) return 'need_a_human';

  room.session = newSession(room.cfg);
  for (const player of room.seats) {
    Object.assign(player, { away: false, timeouts: 0 });
    // Whoever was ready and is in another app has as long to come back as anybody during the game.
    if (!player.connected) player.lastSeen = now;
  }
  pushEvent(room, { k: 'start' });
  startRound(step);
};

/** The host's place goes to the first person who is left. */
export const leaveLobby = (room: RoomState, seat: number): void => {
  room.seats[seat] = emptySeat();
  const next = room.seats.find(isHuman);
  if (next) room.hostUid = next.uid;
  else closeRoom(room, 'empty');
};
