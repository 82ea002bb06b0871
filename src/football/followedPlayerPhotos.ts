import type { Services } from '../core/services';
import { isSameId } from '../domain/base/idRules';
import type { FplStats } from '../domain/clubs/footballRecords';
import { choosePlayerPhoto } from '../domain/clubs/playerPhotos';
import type { SquadPlayer } from '../domain/clubs/squads';
import { readPhotoDecisions } from './photoDecisions';

export interface FollowedPlayer {
  id: number | string;
  clubId?: number | string | null;
  photo?: string | null;
}

/** Player id -> picture, or null where it was hidden. Players in no squad are missing. */
type FollowedPhotos = ReadonlyMap<string, string | null>;

type PhotoServices = Pick<Services, 'matches'> & Partial<Pick<Services, 'playerPhotos'>>;

const squadOf = async (
  { matches }: PhotoServices,
  clubId: string,
): Promise<readonly SquadPlayer[]> => {
  const team = await matches.fetchTeam(clubId).catch(() => null);
  return team?.squad ?? [];
};

/** What the photo desk decided about these players. */
export const decidedPhotos = async (
  players: readonly SquadPlayer[],
  { playerPhotos }: PhotoServices,
): Promise<FollowedPhotos> => {
  const own = new Map(players.map(player => [String(player.id), player.photo ?? null]));
  if (!playerPhotos || !players.length) return own;
  try {
    const photoOf = await readPhotoDecisions(playerPhotos, players);
    return new Map(players.map(player => [String(player.id), photoOf(player)]));
  } catch {
    return own;
  }
};

/** The pictures of followed players as their clubs' squads have them now. */
export const followedPlayerPhotos = async (
  services: PhotoServices,
  follows: readonly FollowedPlayer[],
): Promise<FollowedPhotos> => {
  const wanted = follows.filter(({ id, clubId }) => id && clubId);
  if (!wanted.length) return new Map();
  const clubIds = [...new Set(wanted.map(({ clubId }) => String(clubId)))];
  const [figures, ...squads] = await Promise.all([
    services.matches.fetchFplStats().catch((): Record<string, FplStats> => ({})),
    ...clubIds.map(clubId => squadOf(services, clubId)),
  ]);
  const players = wanted.flatMap(({ id, clubId }) => {
    const squad = squads[clubIds.indexOf(String(clubId))]!;
    const player = squad.find(each => isSameId(each.id, id));
    return player ? [{ ...player, photo: choosePlayerPhoto(player, figures) }] : [];
  });
  return decidedPhotos(players, services);
};
