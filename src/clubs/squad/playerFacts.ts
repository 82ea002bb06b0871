import { ageOf, type SquadPlayer } from '../../domain/clubs/squads';
import type { StatTile } from './fantasyStats';

/** Who a player is, in a few words. */
export const playerFacts = (player: SquadPlayer): StatTile[] => {
  const age = ageOf(player.dateOfBirth);
  return [
    ['Position', player.position],
    ['Nationality', player.nationality],
    ['Age', age === null ? null : `${age} years`],
    ['Born', player.dateOfBirth],
  ];
};
