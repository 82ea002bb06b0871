import type { PositionGroup } from '../../domain/clubs/squads';

export const POSITION_CHIPS = [
  ['ALL', 'All'],
  ['GK', 'Goalkeepers'],
  ['DEF', 'Defenders'],
  ['MID', 'Midfielders'],
  ['FWD', 'Forwards'],
] as const;
export type PositionChip = (typeof POSITION_CHIPS)[number][0];

export const POSITION_BADGES: Readonly<Record<PositionGroup, string>> = {
  GK: 'GK',
  DEF: 'DEF',
  MID: 'MID',
  FWD: 'FWD',
  OTH: 'SQUAD',
};
