import type { Services } from '../../core/services';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import { findPlayerTeams, playerOf } from './loadPlayerView';

type ClubReads = Pick<Services, 'matches'>;

/** Where he plays now, when his club's squad no longer holds him. */
const moved = async (services: ClubReads, follow: FollowedPlayer): Promise<FollowedPlayer> => {
  const { club } = await findPlayerTeams(services, null, follow.id);
  return club ? { ...follow, clubId: String(club.id), club: club.name } : follow;
};

/** Followed players with the clubs that they play for now: a follow keeps the one of its day. */
export const withCurrentClubs = async (
  services: ClubReads,
  follows: readonly FollowedPlayer[],
): Promise<readonly FollowedPlayer[]> =>
  Promise.all(
    follows.map(async follow => {
      if (!follow.clubId) return follow;
      const club = await services.matches.fetchTeam(follow.clubId).catch(() => undefined);
      return club === undefined || playerOf(club, follow.id) ? follow : moved(services, follow);
    }),
  );
