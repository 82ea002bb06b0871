import { useLoadedByKey } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import { type FollowedPlayer, followedPlayerPhotos } from './followedPlayerPhotos';

const keyOf = ({ id, clubId }: FollowedPlayer): string => `${id}/${clubId}`;

/** Finds a followed player's picture: the one stored with the follow, until a newer one is known. */
export const useFollowedPhotos = (
  services: Pick<Services, 'matches' | 'playerPhotos'>,
  follows: readonly FollowedPlayer[],
): ((follow: FollowedPlayer) => string | null) => {
  const photos = useLoadedByKey(services.matches, follows.map(keyOf), async keys => {
    const wanted = follows.filter(follow => keys.includes(keyOf(follow)));
    const found = await followedPlayerPhotos(services, wanted);
    return Object.fromEntries(wanted.map(follow => [keyOf(follow), found.get(String(follow.id))]));
  });
  return follow => {
    const current = photos[keyOf(follow)];
    return current === undefined ? (follow.photo ?? null) : current;
  };
};
