import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isPictureBlob } from '../../domain/base/pictures';
import type { BlobCache } from '../pictures/blobCache';
import { createPictureArea } from './pictureArea';
import { CLUB_PICTURES } from './picturePlaces';

export interface ClubArt {
  status: 'replaced';
  blob: true;
  /** The club. */
  name: string;
  bytes: number;
  by: string;
  ts: number;
}

/** Banner pictures that the editors gave to clubs. */
export const createClubArtStore = (db: DbAdapter, cache?: BlobCache) => {
  const art = createPictureArea<ClubArt>(db, CLUB_PICTURES, cache);

  return {
    fetchIndex: art.fetchIndex,
    fetchBlobs: art.fetchPictures,

    setBlob: async (
      club: { id: number | string; name: string },
      picture: string,
      by: string,
    ): Promise<void> => {
      if (!isPictureBlob(picture)) {
        throw new Error('That picture is too big or not a PNG/WebP');
      }
      await art.savePicture(club.id, picture, {
        status: 'replaced',
        blob: true,
        name: cleanLabel(club.name, 60),
        bytes: picture.length,
        by,
        ts: Date.now(),
      });
    },

    clear: async (clubId: number | string): Promise<void> => art.clear(clubId),
  };
};
