import type { Services } from '../../core/services';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { findPlayerTeams, playerOf } from './loadPlayerView';

type ClubReads = Pick<Services, 'matches'>;

/** A followed player with the club's record, as far as it is known. */
export interface PlacedFollow extends FollowedPlayer {
  team?: TeamRecord | null;
}

/** Where a player is now who is no longer in the followed club's squad. */
const moved = async (services: ClubReads, follow: FollowedPlayer): Promise<PlacedFollow> => {
  const { club } = await findPlayerTeams(services, null, follow.id);
  return club ? { ...follow, clubId: String(club.id), club: club.name, team: club } : follow;
};

/** Followed players with their present clubs: a follow only holds the club of the day it was made. */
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
