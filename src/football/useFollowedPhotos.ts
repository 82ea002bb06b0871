import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import {
  type FollowedPhotos,
  type FollowedPlayer,
  followedPlayerPhotos,
} from './followedPlayerPhotos';

/** Tells a followed player's picture; the one stored with the follow until a newer one is known. */
export const useFollowedPhotos = (
  services: Pick<Services, 'matches' | 'playerPhotos'>,
  follows: readonly FollowedPlayer[],
): ((follow: FollowedPlayer) => string | null) => {
  const [photos, setPhotos] = useState<FollowedPhotos>(new Map());
  useEffect(() => {
    if (!follows.length) return;
    let isCurrent = true;
    followedPlayerPhotos(services, follows).then(
      found => isCurrent && setPhotos(found),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [follows.map(({ id, clubId }) => `${id}/${clubId}`).join()]);
  return ({ id, photo }) => {
    const current = photos.get(String(id));
    return current === undefined ? (photo ?? null) : current;
  };
};
