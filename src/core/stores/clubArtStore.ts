import { cleanControlText as cleanLabel } from '../../domain/appControls';
import type { DbAdapter } from '../../domain/dbAdapter';
import { requireId } from '../../domain/idRules';
import { isPictureBlob } from '../../domain/pictures';
import { type BlobCache, blobCache } from '../blobCache';
import { createPictureArea } from './pictureArea';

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
export const createClubArtStore = (db: DbAdapter, cache: BlobCache = blobCache) => {
  const art = createPictureArea<ClubArt>(db, {
    index: 'app_data/clubart',
    pictures: 'app_data/clubartblobs',
    checkKey: clubId => requireId(clubId, 'Invalid club id'),
    isPicture: isPictureBlob,
    prefix: 'ca',
    cache,
  });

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
