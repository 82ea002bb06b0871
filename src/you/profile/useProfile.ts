import { useLoaded, useLoadedByKey } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import { type Favourite, normalizeProfile } from '../../domain/people/profile';

type ProfileServices = Pick<Services, 'profiles' | 'reports' | 'social' | 'matches'>;

const NOTHING_HIDDEN: ReadonlySet<string> = new Set();
const NOBODY: readonly FollowedPlayer[] = [];

/** A person's public profile, which parts of it are hidden, and whom they follow. */
export const useProfile = ({ profiles, reports, social }: ProfileServices, name: string) =>
  useLoaded(async () => {
    const [profile, hidden, followed] = await Promise.all([
      profiles.fetch(name),
      reports.fetchHidden([`avatar:${name}`, `bio:${name}`]).catch(() => NOTHING_HIDDEN),
      social.fetchFollowedPlayers(name).catch(() => NOBODY),
    ]);
    return {
      profile: profile ?? normalizeProfile(null),
      exists: profile !== null,
      hidesAvatar: hidden.has(`avatar:${name}`),
      hidesBio: hidden.has(`bio:${name}`),
      followed,
    };
  }, [profiles, reports, social, name]);

export type ShownProfile = NonNullable<ReturnType<typeof useProfile>['value']>;

/** The clubs, completed with crests that weren't stored along with them. */
export const useCrests = (
  { matches }: Pick<Services, 'matches'>,
  clubs: readonly Favourite[],
): Favourite[] => {
  const bare = clubs.filter(({ crest }) => !crest).map(({ id }) => id);
  const crests = useLoadedByKey(matches, bare, async ids => {
    const teams = await Promise.all(ids.map(id => matches.fetchTeam(id).catch(() => null)));
    return Object.fromEntries(teams.map((team, place) => [ids[place]!, team?.crest ?? undefined]));
  });
  return clubs.map(club => ({ ...club, crest: club.crest ?? crests[club.id] }));
};
