import type { Services } from '../../core/services';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { findPlayerTeams, playerOf } from './loadPlayerView';

type ClubReads = Pick<Services, 'matches'>;

/** A followed player with his club's record, as far as it is known. */
export interface PlacedFollow extends FollowedPlayer {
  team?: TeamRecord | null;
}

/** Where he plays now, when his club's squad no longer holds him. */
const moved = async (services: ClubReads, follow: FollowedPlayer): Promise<PlacedFollow> => {
  const { club } = await findPlayerTeams(services, null, follow.id);
  return club ? { ...follow, clubId: String(club.id), club: club.name, team: club } : follow;
};

/** Followed players with the clubs that they play for now: a follow keeps the one of its day. */
export const withCurrentClubs = async (
  services: ClubReads,
  follows: readonly FollowedPlayer[],
): Promise<readonly PlacedFollow[]> =>
  Promise.all(
    follows.map(async follow => {
      if (!follow.clubId) return follow;
      const team = await services.matches.fetchTeam(follow.clubId).catch(() => undefined);
      if (team === undefined) return follow;
      return playerOf(team, follow.id) ? { ...follow, team } : moved(services, follow);
    }),
  );
