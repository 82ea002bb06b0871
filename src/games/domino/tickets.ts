import { isHuman } from './roomSeats';
import { isTeams } from './rulesConfig';
import { teamKey, ticketKey } from './session';
import type { RoomState } from './types';

/** Who plays whom at a table of four people in teams; null at any other. */
export const pairInfo = ({
  cfg,
  seats,
}: Pick<RoomState, 'cfg' | 'seats'>): { pair: string; keys: [string, string] } | null => {
  const uids = seats.filter(isHuman).map(seat => seat.uid);
  if (!isTeams(cfg) || uids.length < 4) return null;
  const teams = [
    [uids[0]!, uids[2]!],
    [uids[1]!, uids[3]!],
  ] as const;
  return { pair: ticketKey(...teams), keys: [teamKey(teams[0]), teamKey(teams[1])] };
};

/** Tickets belong to four people, not to seats: a session counts those that its players hold now. */
export const drawTickets = (room: RoomState): void => {
  if (!room.session) return;
  const info = pairInfo(room);
  const held = info ? room.bank[info.pair] : undefined;
  room.session = {
    ...room.session,
    ticketsOn: info !== null,
    tickets: info ? info.keys.map(key => held?.[key] ?? 0) : [0, 0],
  };
};

export const bankTickets = (room: RoomState): void => {
  const info = pairInfo(room);
  if (!info || !room.session) return;
  const [ours, theirs] = room.session.tickets as [number, number];
  room.bank[info.pair] = { [info.keys[0]]: ours, [info.keys[1]]: theirs };
};
