import { isRivalryBlob, type RivalryMedia } from '../../domain/app/rivalryMedia';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isPhotoLink, photoLinkFault } from '../../domain/clubs/photoLinks';
import { createPictureArea } from './pictureArea';
import { RIVALRY_PICTURES } from './picturePlaces';

/** Pictures and clips for the cards of rivalries. */
export const createRivalryMediaStore = (db: DbAdapter) => {
  const media = createPictureArea<RivalryMedia>(db, RIVALRY_PICTURES);

  return {
    fetchIndex: media.fetchIndex,

    /** Read again each time: they are few and rarely shown, so they aren't worth the space on the device. */
    fetchBlobs: (keys: readonly string[]): Promise<Record<string, string>> =>
      media.fetchPictures(keys),

    setUrl: async (key: string, url: string, by: string): Promise<void> => {
      if (!isPhotoLink(url)) {
        throw new Error(photoLinkFault(url, 'The link must start with https://'));
      }
      await media.saveLink(key, { url, by, ts: Date.now() });
    },

    setBlob: async (key: string, picture: string, by: string): Promise<void> => {
      if (!isRivalryBlob(picture)) {
        throw new Error(
          'That file is too big (limit about 190 KB) or not a PNG, WebP, GIF or JPEG',
        );
      }
      await media.savePicture(key, picture, { blob: true, by, ts: Date.now() });
    },

    clear: async (key: string): Promise<void> => media.clear(key),
  };
};
