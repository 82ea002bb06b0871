import { type FileAnswer, fileAnswer } from '../base/files';
import { type PictureSize, toPng } from './png';
import { toWebp } from './webp';

/** A drawing as a photo would come: browsers that take WebP get a tenth of the bytes. */
export const paint = async (
  drawing: string,
  size: PictureSize,
  type: 'webp' | 'png',
  cacheControl: string,
): Promise<FileAnswer> =>
  fileAnswer(
    await (type === 'webp' ? toWebp : toPng)(drawing, size),
    `image/${type}`,
    cacheControl,
  );

export const typeFor = (request: Request): 'webp' | 'png' =>
  request.headers.get('Accept')?.includes('image/webp') ? 'webp' : 'png';
