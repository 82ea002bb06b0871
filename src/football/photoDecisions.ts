import type { Services } from '../core/services';
import { resolvePlayerPhoto, uploadedPhotoKeys } from '../domain/clubs/playerPhotos';
import type { SquadPlayer } from '../domain/clubs/squads';

export type PhotoStore = Pick<Services['playerPhotos'], 'fetchIndex' | 'fetchBlobs'>;

/** Reads what the photo desk decided about these players, and only the pictures that it needs. */
export const readPhotoDecisions = async (
  store: PhotoStore,
  players: readonly SquadPlayer[],
): Promise<(player: SquadPlayer) => string | null> => {
  const index = await store.fetchIndex();
  const blobs = await store.fetchBlobs(uploadedPhotoKeys(players, index), index);
  return player => resolvePlayerPhoto(player, index, blobs);
};
