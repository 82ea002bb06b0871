import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isPictureBlob } from '../../domain/base/pictures';
import { isPhotoLink, photoLinkFault } from '../../domain/clubs/photoLinks';
import {
  type PhotoPlayer,
  type PlayerPhotoEntry,
  playerPhotoKey,
} from '../../domain/clubs/playerPhotos';
import type { BlobCache } from '../pictures/blobCache';
import { createPictureArea } from './pictureArea';
import { PLAYER_PICTURES } from './picturePlaces';
import { stamp } from './stamp';

/** Players' pictures that the editors have replaced or hidden. */
export const createPlayerPhotoStore = (db: DbAdapter, cache?: BlobCache) => {
  const photos = createPictureArea<PlayerPhotoEntry>(db, PLAYER_PICTURES, cache);

  const entryOf = (
    player: PhotoPlayer,
    by: string,
    decision: Pick<PlayerPhotoEntry, 'status' | 'url' | 'blob' | 'bytes'>,
  ): PlayerPhotoEntry => ({
    ...decision,
    name: cleanLabel(player.name, 60),
    ...(player.national ? { national: true } : {}),
    ...stamp(by),
  });

  return {
    fetchIndex: photos.fetchIndex,
    fetchBlobs: photos.fetchPictures,

    setUrl: async (player: PhotoPlayer, url: string, by: string): Promise<void> => {
      if (!isPhotoLink(url)) {
        throw new Error(photoLinkFault(url, 'The picture link must start with https://'));
      }
      const entry = entryOf(player, by, { status: 'replaced', url });
      await photos.saveLink(playerPhotoKey(player), entry);
    },

    setBlob: async (player: PhotoPlayer, picture: string, by: string): Promise<void> => {
      if (!isPictureBlob(picture)) {
        throw new Error('That picture is too big or not a PNG/WebP');
      }
      const decision = { status: 'replaced', blob: true, bytes: picture.length } as const;
      await photos.savePicture(playerPhotoKey(player), picture, entryOf(player, by, decision));
    },

    hide: async (player: PhotoPlayer, by: string): Promise<void> =>
      photos.changeRecord(playerPhotoKey(player), () => entryOf(player, by, { status: 'hidden' })),

    /** Goes back to the automatic picture. Takes the player, or the key of the entry. */
    clear: async (player: PhotoPlayer | string): Promise<void> =>
      photos.clear(playerPhotoKey(player)),
  };
};
