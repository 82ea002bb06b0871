import { unmarkedName } from '../../roomSeats';
import { isTeamTable, mySideOf } from '../../seatPlaces';
import type { SeatIndex } from '../../types';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';

/** What players and sides are called at this table. */

/** Even the player is called by name here: "You has the lowest hand" is no sentence. */
export const fullNameOf = ({ state: { room } }: TableDesk, seat: SeatIndex | null): string => {
  const name = room?.seats[seat ?? -1]?.name;
  return name ? unmarkedName(name) : '?';
};

export const nameOf = (desk: TableDesk, seat: SeatIndex | null): string =>
  seat === desk.state.mySeat ? t('you') : fullNameOf(desk, seat);

/** Whose turn it is, as a sentence. */
export const turnLine = (desk: TableDesk, turn: SeatIndex): string =>
  turn === desk.state.mySeat ? t('your_turn') : t('turn_of', { name: fullNameOf(desk, turn) });

/** A side is a team, or one player. */
export const sideName = (desk: TableDesk, side: number): string => {
  const { room, viewSeat } = desk.state;
  if (!isTeamTable(room!)) return nameOf(desk, side);
  return t(side === mySideOf(room!, viewSeat) ? 'team_you' : 'team_them');
};

/** "{team} scores" */
export const scoresLine = (desk: TableDesk, side: number): string => {
  const isTeam = isTeamTable(desk.state.room!);
  return t('team_scores', { team: isTeam ? sideName(desk, side) : fullNameOf(desk, side) });
};

/** Numbers from `first` on, going round. */
export const roundFrom = (first: number, count: number): number[] =>
  Array.from({ length: count }, (_, steps) => (first + steps) % count);
