import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import type { Player } from '../match/match';
import { isNationalLeague } from '../match/nationalTeams';

/** A player's photos for club and country are kept apart, so it matters which team a record is. */
export const isNationalTeam = (team: unknown): boolean => {
  if (!isRecord(team)) return false;
  if (typeof team.national === 'boolean') return team.national;
  const leagues = toList(team.leagueIds);
  return leagues.length > 0 && leagues.every(isNationalLeague);
};

export type SquadPlayer = Omit<Player, 'photo'> & { photo?: string | null; national: boolean };

/** The squad of a team record, each player marked as club or national; a borrowed photo is dropped. */
export const tagSquad = (team: { squad?: unknown } | null | undefined): SquadPlayer[] => {
  if (!Array.isArray(team?.squad)) return [];
  const national = isNationalTeam(team);
  return (team.squad as Player[]).map(player => ({
    ...player,
    national,
    photo: player.photoLinked ? null : player.photo,
  }));
};
