import { unmarkedName } from '../../roomSeats';
import { isTeamTable, mySideOf } from '../../seatPlaces';
import type { SeatIndex } from '../../types';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';

/** What players and sides are called at this table. */

export const nameOf = ({ state: { room, mySeat } }: TableDesk, seat: SeatIndex | null): string => {
  if (seat === mySeat) return t('you');
  const name = room?.seats[seat ?? -1]?.name;
  return name ? unmarkedName(name) : '?';
};

/** A side is a team, or one player. */
export const sideName = (desk: TableDesk, side: number): string => {
  const { room, mySeat } = desk.state;
  if (!isTeamTable(room!)) return nameOf(desk, side);
  return t(side === mySideOf(room!, mySeat) ? 'team_you' : 'team_them');
};

/** Numbers from `first` on, going round. */
export const roundFrom = (first: number, count: number): number[] =>
  Array.from({ length: count }, (_, steps) => (first + steps) % count);
