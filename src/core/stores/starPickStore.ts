import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isPictureBlob } from '../../domain/base/pictures';
import { isPhotoLink, photoLinkFault } from '../../domain/clubs/photoLinks';
import type { StarLogAction } from '../../domain/clubs/starLog';
import type { StarPick } from '../../domain/clubs/stars';
import { PHOTO_EDITORS } from '../../domain/people/roles';
import type { BlobCache } from '../pictures/blobCache';
import { fetchNames } from './fetchNames';
import { setListed } from './nameList';
import { createPictureArea } from './pictureArea';
import { STAR_PICTURES } from './picturePlaces';
import { recordsIn } from './pictureReads';
import { stamp } from './stamp';
import { createStarLog } from './starLogStore';

/** Pictures of a club's star that the server found. */
export interface StarCandidates {
  name: string;
  list?: { url: string; kind: string; club?: string; clubMatch?: boolean }[];
}

/** What the photo editors have decided about the clubs' stars. */
export const createStarPickStore = (db: DbAdapter, cache?: BlobCache) => {
  const log = createStarLog(db);
  const picks = createPictureArea<StarPick>(db, STAR_PICTURES, cache);

  const linkPick = (url: string, player: string, by: string): StarPick => {
    if (!isPhotoLink(url)) {
      throw new Error(photoLinkFault(url, 'The picture link must start with https://'));
    }
    return { status: 'replaced', url, name: cleanLabel(player, 60), ...stamp(by) };
  };

  return {
    /** The newest entries of a club's log. */
    fetchLog: log.fetch,
    fetchPicks: picks.fetchIndex,
    fetchBlobs: picks.fetchPictures,

    fetchEditors: (): Promise<string[]> => fetchNames(db, PHOTO_EDITORS),
    setEditor: (name: string, on: boolean): Promise<void> => setListed(db, PHOTO_EDITORS, name, on),

    fetchCandidates: async (): Promise<Record<string, StarCandidates>> =>
      recordsIn<StarCandidates>(await db.get('cache_v2/starcands')),

    /** If a picture had been chosen, it stays: only who checked it, and when, changes. */
    approve: async (clubId: string, by: string): Promise<void> => {
      const now = stamp(by);
      await picks.changeRecord(clubId, pick =>
        pick?.status === 'replaced' ? { ...pick, ...now } : { status: 'approved', ...now },
      );
      await log.add(clubId, 'approve', by);
    },

    hide: async (clubId: string, by: string): Promise<void> => {
      await picks.changeRecord(clubId, () => ({ status: 'hidden', ...stamp(by) }));
      await log.add(clubId, 'hide', by);
    },

    clear: async (clubId: string, by: string): Promise<void> => {
      await picks.clear(clubId);
      await log.add(clubId, 'reset', by);
    },

    setUrl: async (
      clubId: string,
      url: string,
      player: string,
      by: string,
      action: StarLogAction = 'url',
    ): Promise<void> => {
      const pick = linkPick(url, player, by);
      await picks.saveLink(clubId, pick);
      await log.add(clubId, action, by, pick.name);
    },

    /** For many clubs at once: an existing decision stays. Returns whether there was none. */
    setUrlIfOpen: async (
      clubId: string,
      url: string,
      player: string,
      by: string,
    ): Promise<boolean> => {
      const pick = linkPick(url, player, by);
      const isNew = await picks.saveNewRecord(clubId, pick);
      if (isNew) await log.add(clubId, 'url', by, pick.name);
      return isNew;
    },

    setBlob: async (clubId: string, picture: string, player: string, by: string): Promise<void> => {
      if (!isPictureBlob(picture)) {
        throw new Error('That picture is too big or not a PNG/WebP');
      }
      const name = cleanLabel(player, 60);
      const bytes = picture.length;
      const pick: StarPick = { status: 'replaced', blob: true, bytes, name, ...stamp(by) };
      await picks.savePicture(clubId, picture, pick);
      await log.add(clubId, 'upload', by, name);
    },
  };
};
