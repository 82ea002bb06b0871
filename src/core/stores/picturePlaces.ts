import { isRivalryBlob, isRivalryKey } from '../../domain/app/rivalryMedia';
import { requireId } from '../../domain/base/idRules';
import { isPictureBlob } from '../../domain/base/pictures';
import { checkPlayerId } from '../../domain/clubs/playerPhotos';
import type { PicturePlace } from './pictureReads';

const checkClub = (clubId: unknown): string => requireId(clubId, 'Invalid club id');

const checkRivalry = (key: unknown): string => {
  if (!isRivalryKey(key)) throw new Error('Invalid rivalry');
  return key;
};

export const STAR_PICTURES: PicturePlace = {
  index: 'app_data/starpicks',
  pictures: 'app_data/starblobs',
  checkKey: checkClub,
  isPicture: isPictureBlob,
  prefix: 'sp',
};

export const PLAYER_PICTURES: PicturePlace = {
  index: 'app_data/playerphotos',
  pictures: 'app_data/playerblobs',
  checkKey: checkPlayerId,
  isPicture: isPictureBlob,
  prefix: 'pp',
};

export const CLUB_PICTURES: PicturePlace = {
  index: 'app_data/clubart',
  pictures: 'app_data/clubartblobs',
  checkKey: checkClub,
  isPicture: isPictureBlob,
  prefix: 'ca',
};

export const RIVALRY_PICTURES: PicturePlace = {
  index: 'app_data/rivalrymedia',
  pictures: 'app_data/rivalryblobs',
  checkKey: checkRivalry,
  isPicture: isRivalryBlob,
  prefix: 'rv',
};
