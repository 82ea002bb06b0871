import type { Services } from '../../core/services';
import { isSameId } from '../../domain/base/idRules';
import type { FplStats, TeamRecord } from '../../domain/clubs/footballRecords';
import { choosePlayerPhoto } from '../../domain/clubs/playerPhotos';
import { type SeasonSum, seasonSums } from '../../domain/clubs/seasonSum';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { decidedPhotos } from '../../football/followedPlayerPhotos';

type Id = number | string;

export type PlayerServices = Pick<Services, 'matches'> & Partial<Pick<Services, 'playerPhotos'>>;

interface PlayerTeams {
  club: TeamRecord | null;
  national: TeamRecord | null;
}

export interface PlayerViewData extends PlayerTeams {
  /** Null for somebody who isn't in the club's squad. */
  player: SquadPlayer | null;
  fpl: FplStats | null;
  stats?: SeasonSum | null;
  /** The club id that belongs in the page's address. */
  canonical?: string;
}

export const playerOf = (team: TeamRecord | null, playerId: Id): SquadPlayer | null =>
  team?.squad.find(({ id }) => isSameId(id, playerId)) ?? null;

/** The club and the national side whose squads have the player. A given record is looked at first. */
export const findPlayerTeams = async (
  { matches }: PlayerServices,
  record: TeamRecord | null,
  playerId: Id,
): Promise<PlayerTeams> => {
  const all = await matches.fetchAllTeams().catch((): Record<string, TeamRecord> => ({}));
  const holders = Object.entries(all)
    .filter(([, team]) => playerOf(team, playerId))
    .map(([key, team]): TeamRecord => ({ ...team, id: team.id ?? key }))
    .filter(({ id }) => !record || !isSameId(id, record.id));
  const candidates = record ? [record, ...holders] : holders;
  const club = candidates.find(({ national }) => !national) ?? candidates[0] ?? null;
  const national = candidates.find(
    team => team.national && team !== club && playerOf(team, playerId),
  );
  return { club, national: national ?? null };
};

const readSeason = async (
  { matches }: PlayerServices,
  { leagueIds }: TeamRecord,
  playerId: Id,
): Promise<SeasonSum | null> => {
  const leagues = await Promise.all(leagueIds.map(id => matches.fetchScorers(id).catch(() => [])));
  const rows = leagues.flat().filter(row => isSameId(row.playerId, playerId));
  return seasonSums(rows)[0] ?? null;
};

/** A player's picture as everybody sees it. */
export const shownPhoto = async (
  services: PlayerServices,
  player: SquadPlayer,
): Promise<string | null> =>
  (await decidedPhotos([player], services)).get(String(player.id)) ?? null;

/** All that a player's page shows. It fails only when the club's record can't be read. */
export const loadPlayerView = async (
  services: PlayerServices,
  clubId: Id,
  playerId: Id,
): Promise<PlayerViewData> => {
  const { matches } = services;
  const record = await matches.fetchTeam(clubId);
  const { club, national } = await findPlayerTeams(services, record, playerId);
  const found = playerOf(club, playerId);
  if (!club || !found) return { club, national, player: null, fpl: null };

  const [figures, stats] = await Promise.all([
    matches.fetchFplStats().catch((): Record<string, FplStats> => ({})),
    readSeason(services, club, playerId),
  ]);
  const player = { ...found, photo: choosePlayerPhoto(found, figures) };
  return {
    club,
    national,
    player: { ...player, photo: await shownPhoto(services, player) },
    fpl: figures[String(playerId)] ?? null,
    stats,
    canonical: String(club.id),
  };
};
