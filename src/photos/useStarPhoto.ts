import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import { isSecureLink } from '../domain/base/links';
import { findSquadPlayer } from '../domain/clubs/stars';

export type StarStores = Pick<Services, 'matches' | 'starPicks'>;

/** A club's squad, as far as it can be loaded, and the history of its star's photo. */
export const useStarPhoto = (
  { matches, starPicks }: StarStores,
  teamId: string,
  starName: string,
) => {
  const { value: team } = useLoaded(() => matches.fetchTeam(teamId), [teamId]);
  const { value: log, reload: reloadLog } = useLoaded(() => starPicks.fetchLog(teamId), [teamId]);
  const squad = (team?.squad ?? []).filter(player => player.id && player.name);
  const ownPhoto = findSquadPlayer(starName, squad)?.photo;
  return { squad, squadPhoto: isSecureLink(ownPhoto) ? ownPhoto : null, log, reloadLog };
};
