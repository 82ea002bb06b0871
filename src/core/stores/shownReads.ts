import type { RivalryMedia } from '../../domain/app/rivalryMedia';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import type { PlayerPhotoEntry } from '../../domain/clubs/playerPhotos';
import type { StarPick } from '../../domain/clubs/stars';
import type { Role } from '../../domain/people/roles';
import type { RoomLeagueSwitches } from '../../domain/rooms/roomHours';
import type { ClubArt } from './clubArtStore';
import { fetchPhotoFlags } from './photoFlags';
import { CLUB_PICTURES, PLAYER_PICTURES, RIVALRY_PICTURES, STAR_PICTURES } from './picturePlaces';
import { createPictureReads } from './pictureReads';
import { fetchRolesOf } from './roleReads';
import { watchRoomLeagues } from './roomLeagues';

/** What every phone reads, from stores whose other operations only a few people ever use. */
export const createShownReads = (db: DbAdapter) => {
  const stars = createPictureReads<StarPick>(db, STAR_PICTURES);
  const players = createPictureReads<PlayerPhotoEntry>(db, PLAYER_PICTURES);
  const clubs = createPictureReads<ClubArt>(db, CLUB_PICTURES);
  const rivalries = createPictureReads<RivalryMedia>(db, RIVALRY_PICTURES);
  return {
    fetchStarPicks: stars.fetchIndex,
    fetchStarBlobs: stars.fetchPictures,
    fetchPlayerPhotos: players.fetchIndex,
    fetchPlayerBlobs: players.fetchPictures,
    fetchClubArt: clubs.fetchIndex,
    fetchClubBlobs: clubs.fetchPictures,
    fetchRivalryMedia: rivalries.fetchIndex,
    /** Read again each time: they are few and rarely shown, so they aren't worth the space on the device. */
    fetchRivalryBlobs: (keys: readonly string[]): Promise<Record<string, string>> =>
      rivalries.fetchPictures(keys),
    fetchPhotoFlags: () => fetchPhotoFlags(db),
    fetchRolesOf: (name: string): Promise<Role[]> => fetchRolesOf(db, name),
    subscribeRoomLeagues: (
      onLeagues: (switches: RoomLeagueSwitches) => void,
      onError?: OnError,
    ): Stop => watchRoomLeagues(db, onLeagues, onError),
  };
};
