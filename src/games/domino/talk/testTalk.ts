import { create } from '../room';
import { BOT_NAMES, emptySeat } from '../roomSeats';
import { newSession } from '../session';
import type { EmoteEvent, RoomState, RoundState } from '../types';
import type { Banter } from './counts';

/** Tables for tests of the talk. Whoever has a bot's name is a bot; "~ann" is a person marked as away. */
export const talkTable = (
  names: string,
  banter: Banter,
  round: RoundState | null = null,
  seq = 0,
): RoomState => {
  const seats = names.split(' ').map(name => ({
    ...emptySeat(),
    uid: name,
    name: name.replace('~', ''),
    bot: BOT_NAMES.some(bot => bot === name),
    away: name.startsWith('~'),
  }));
  const cfg = { seats: seats.length, banter, ...(seats.length < 4 && { mode: 'solo' as const }) };
  const room = create({ host: { uid: 'host', name: 'Host' }, cfg }, 0);
  return { ...room, seats, round, seq, phase: 'playing', session: newSession(cfg) };
};

/** What was said, in short: "1 fb6 >0" is seat 1 to seat 0. */
export const heard = (room: RoomState): string[] =>
  room.events
    .filter((event): event is EmoteEvent & { n: number } => event.k === 'emote')
    .map(({ seat, id, to }) => `${seat} ${id}${to === undefined ? '' : ` >${to}`}`);

/** The same without the lines' numbers and flavours: "1 fb >0". */
export const listsHeard = (room: RoomState): string[] =>
  heard(room).map(line => line.replace(/(?<= [nt]?[fsx].)\d+(_..)?/, ''));
