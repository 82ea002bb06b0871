import type { BotLevel, RoomEventBody, RoomState, Seat, SeatIndex } from './types';

const EVENTS_STORED = 40;

/** In the order in which bots are seated. A table has four seats, so one name is always free. */
export const BOT_NAMES = [
  'Anubis',
  'Ra',
  'Isis',
  'Horus',
  'Osiris',
  'Thoth',
  'Bastet',
  'Sekhmet',
] as const;

/** Marks a bot that plays on under a dropped player's name. */
const TAKEN_OVER = ' (bot)';

/** A seat's name without that mark. */
export const unmarkedName = (seatName: string): string =>
  seatName.endsWith(TAKEN_OVER) ? seatName.slice(0, -TAKEN_OVER.length) : seatName;

export const emptySeat = (): Seat => ({
  uid: null,
  name: '',
  avatar: '',
  bot: false,
  level: null,
  ready: false,
  connected: false,
  lastSeen: 0,
  away: false,
  timeouts: 0,
  replacedUid: null,
});

type HumanSeat = Seat & { uid: string };

export const isHuman = (seat: Seat | undefined): seat is HumanSeat =>
  seat !== undefined && seat.uid !== null && !seat.bot;

/** A person who plays for themselves, connected or not. */
export const isActive = (seat: Seat | undefined): seat is HumanSeat => isHuman(seat) && !seat.away;

export const isBotDriven = (seat: Seat): boolean => seat.bot || seat.away;

/** The seat of a player, or -1. Bots are passed over: a person may be called "bot:1". */
export const seatOf = (seats: readonly Seat[], uid: string): SeatIndex =>
  seats.findIndex(seat => isHuman(seat) && seat.uid === uid);

const isReplaced =
  (uid: string) =>
  (seat: Seat): boolean =>
    seat.bot && seat.replacedUid === uid;

/** The seat in which a bot plays on for this player. */
export const replacedSeatOf = (seats: readonly Seat[], uid: string): Seat | undefined =>
  seats.find(isReplaced(uid));

/** The seat from which a player sees the table: their own, even while a bot plays on in it; else -1. */
export const viewSeatOf = (seats: readonly Seat[], uid: string): SeatIndex => {
  const own = seatOf(seats, uid);
  return own < 0 ? seats.findIndex(isReplaced(uid)) : own;
};

const botUid = (seat: SeatIndex): string => `bot:${seat}`;

export const seatBot = (room: RoomState, index: SeatIndex, level: BotLevel): void => {
  const taken = room.seats.map(seat => seat.name);
  room.seats[index] = {
    ...emptySeat(),
    uid: botUid(index),
    name: BOT_NAMES.find(name => !taken.includes(name))!,
    bot: true,
    level,
    ready: true,
    connected: true,
  };
};

/** A bot plays on for somebody who is gone. */
export const takeOver = (room: RoomState, index: SeatIndex): void => {
  const seat = room.seats[index]!;
  Object.assign(seat, {
    replacedUid: seat.uid,
    uid: botUid(index),
    name: seat.name + TAKEN_OVER,
    bot: true,
    level: room.cfg.botLevel,
    connected: true,
    rejoinReady: false,
    away: false,
  } satisfies Partial<Seat>);
};

/** Players who came back get their seats again. */
export const giveSeatsBack = (room: RoomState): void => {
  for (const seat of room.seats) {
    if (!seat.bot || !seat.replacedUid || !seat.rejoinReady) continue;
    Object.assign(seat, {
      uid: seat.replacedUid,
      name: unmarkedName(seat.name),
      bot: false,
      level: null,
      replacedUid: null,
      rejoinReady: false,
      away: false,
      timeouts: 0,
    } satisfies Partial<Seat>);
  }
};

/** Somebody is there again, so nobody votes on their seat any more. */
export const welcomeBack = (room: RoomState, index: SeatIndex, now: number): void => {
  Object.assign(room.seats[index]!, { connected: true, lastSeen: now });
  delete room.seats[index]!.left;
  if (room.dropVote?.seat === index) room.dropVote = null;
};

/** Numbered by the command that is being carried out. */
export const pushEvent = (room: RoomState, event: RoomEventBody): void => {
  room.events.push({ n: room.seq + 1, ...event });
  room.events.splice(0, room.events.length - EVENTS_STORED);
};
