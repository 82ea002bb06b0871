import type { FplStats } from '../../domain/clubs/footballRecords';
import { positionGroup } from '../../domain/clubs/squads';

/** Figures of the fantasy game, in display order. */
export const fantasyStatRows = [
  ['Minutes', 'minutes'],
  ['Starts', 'starts'],
  ['Goals', 'goals'],
  ['Assists', 'assists'],
  ['Clean sheets', 'cleanSheets'],
  ['Yellow cards', 'yellow'],
  ['Red cards', 'red'],
  ['Saves', 'saves'],
] as const;

const KEEP_CLEAN_SHEETS: readonly string[] = ['GK', 'DEF'];

/** A figure on a tile. Without a value, its tile is left out. */
export type StatTile = readonly [label: string, value: number | string | null | undefined];

export const isPresent = (value: unknown): boolean =>
  value !== undefined && value !== null && value !== '';

/** What the fantasy game says of a player; nobody without saves has a tile for them. */
export const fantasyTiles = (fpl: FplStats, position: string | undefined): StatTile[] =>
  fantasyStatRows
    .filter(([, key]) => {
      if (key === 'saves') return fpl.saves !== 0;
      if (key !== 'cleanSheets') return true;
      return fpl.cleanSheets !== 0 || KEEP_CLEAN_SHEETS.includes(positionGroup(position));
    })
    .map(([label, key]) => [label, fpl[key]] as const)
    .filter(([, value]) => isPresent(value));

/** What the scorers' tables say of a player's season. */
export const scorerTiles = (
  season: Record<'played' | 'goals' | 'assists' | 'penalties', number | null>,
): StatTile[] => [
  ['Matches', season.played],
  ['Goals', season.goals],
  ['Assists', season.assists],
  ['Penalties', season.penalties],
];
