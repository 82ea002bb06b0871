import { idTokenOnDemand, isTokenOutOfReach } from '../core/session/idToken';
import { putBlob, StorageNotReady } from './blobStore';
import { normalizeImageFile } from './loadImage';

/** Files too big for the database: the store gives each a public link, and the database keeps that. */

export type UploadKind = 'rivalry' | 'photo';

export const UPLOAD_TYPES: readonly string[] = [
  'image/gif',
  'image/webp',
  'image/png',
  'image/jpeg',
  'video/mp4',
  'video/webm',
];
const MB = 1024 * 1024;
export const MAX_UPLOAD_BYTES = 8 * MB;
const NAME_CHARS = 80;
const ERROR_CHARS = 160;

const NOT_READY = 'File storage is not set up yet. You can paste a link instead.';

export const uploadPathname = (kind: UploadKind, name: string): string =>
  `${kind}/${(name || 'file').replace(/[^A-Za-z0-9._-]/g, '_').slice(-NAME_CHARS)}`;

/** Pictures are sent under their true type, and a HEIC as JPEG. */
const readyToSend = async (file: File): Promise<File> => {
  if (file.type.startsWith('video/')) return file;
  const picture = await normalizeImageFile(file);
  return new File([picture], file.name || 'picture', { type: picture.type });
};

/** Uploads the file and returns its public link. Errors have the words for the screen. */
export const uploadBigFile = async (
  chosen: File,
  kind: UploadKind = 'rivalry',
): Promise<string> => {
  const file = await readyToSend(chosen);
  if (!UPLOAD_TYPES.includes(file.type)) {
    throw new Error('Use a GIF, PNG, WebP, JPEG, MP4 or WebM file.');
  }
  if (file.size > MAX_UPLOAD_BYTES) {
    const size = (file.size / MB).toFixed(1);
    const limit = MAX_UPLOAD_BYTES / MB;
    throw new Error(
      `That file is ${size} MB. The limit is ${limit} MB: shorten the loop or lower its quality.`,
    );
  }
  const token = await idTokenOnDemand();
  if (!token) {
    throw new Error(
      (await isTokenOutOfReach())
        ? 'Could not reach the server.'
        : 'Sign out and sign in again first (this starts your secure session), then retry.',
    );
  }
  try {
    const payload = JSON.stringify({ token, kind });
    return await putBlob(uploadPathname(kind, file.name), file, payload);
  } catch (error) {
    if (error instanceof StorageNotReady) throw new Error(NOT_READY);
    const { message } = error as Error;
    throw new Error(message.slice(0, ERROR_CHARS) || 'Upload failed');
  }
};
