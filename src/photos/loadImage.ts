import { freshImport } from '../core/loading/staleGuard';
import { createCanvas, release } from './canvas';
import { openPicture } from './openPicture';
import {
  type ConvertedKind,
  isConvertedKind,
  PICTURE_MIME,
  type PictureKind,
  sniffPictureKind,
} from './pictureKinds';

export * from './pictureKinds';

/**
 * Every picture that somebody gives the app is read here. Neither its name nor its declared type is
 * trusted: the first bytes tell what it is. Errors have the words for the screen.
 */

const HEAD_BYTES = 32;
const VIDEO_NAME = /\.(?:mp4|webm|mov)$/i;

const UNREADABLE = 'Could not read the file';
const NOT_CONVERTED: Readonly<Record<ConvertedKind, string>> = {
  heic: 'This iPhone (HEIC) picture could not be converted. Re-save it as JPG and try again.',
  tiff: 'That picture format is not supported here. Re-save it as JPG or PNG.',
};
const UNKNOWN = 'is not a picture Trovalo can read. Use JPG, PNG, WebP, GIF, AVIF, BMP or HEIC.';

interface ReadOptions {
  /** Replaces reading the file's first bytes. */
  readHead?(file: Blob): ArrayLike<number> | Promise<ArrayLike<number>>;
  /** Replaces the decoders. */
  convert?(picture: Blob): Promise<Blob>;
}

const readBytes = async (file: Blob): Promise<Uint8Array> => {
  try {
    return new Uint8Array(await file.slice(0, HEAD_BYTES).arrayBuffer());
  } catch {
    throw new Error(UNREADABLE);
  }
};

export const readFileHead = async (
  file: Blob,
  { readHead = readBytes }: ReadOptions = {},
): Promise<Uint8Array> => Uint8Array.from(await readHead(file));

const convertOnDemand = async (picture: Blob, kind: ConvertedKind): Promise<Blob> => {
  const { pictureToJpeg } = await freshImport(() => import('./decoders/pictureToJpeg'));
  return pictureToJpeg(picture, kind);
};

/** Review, studio and editor read the same photo one after another: only the first has to wait. */
const conversions = new WeakMap<Blob, Promise<Blob>>();

const convertOnce = (file: Blob, picture: Blob, kind: ConvertedKind): Promise<Blob> => {
  const conversion = conversions.get(file) ?? convertOnDemand(picture, kind);
  conversions.set(file, conversion);
  conversion.catch(() => conversions.delete(file));
  return conversion;
};

const retyped = (file: Blob, kind: PictureKind): Blob =>
  new Blob([file], { type: PICTURE_MIME[kind] });

/** The picture under its true type; kinds that only some browsers show are returned as JPEG. */
export const normalizeImageFile = async (
  file: Blob | null | undefined,
  options: ReadOptions = {},
): Promise<Blob> => {
  if (!file) throw new Error('No file was chosen');
  const kind = sniffPictureKind(await readFileHead(file, options));
  if (!kind) {
    if (file.type.startsWith('image/')) return new Blob([file], { type: file.type });
    const name = (file as Partial<File>).name || 'That file';
    throw new Error(`"${name}" ${UNKNOWN}`);
  }
  const picture = retyped(file, kind);
  if (!isConvertedKind(kind)) return picture;
  try {
    return await (options.convert?.(picture) ?? convertOnce(file, picture, kind));
  } catch {
    throw new Error(NOT_CONVERTED[kind]);
  }
};

export const isSvg = ({ type }: Blob): boolean => type === 'image/svg+xml';

/** A drawing with HTML inside can be shown, but browsers don't let anybody read its pixels. */
const canBeRead = (picture: HTMLImageElement): boolean => {
  const { canvas, context } = createCanvas({ width: 1, height: 1 });
  context.drawImage(picture, 0, 0, 1, 1);
  try {
    return Boolean(context.getImageData(0, 0, 1, 1));
  } catch {
    return false;
  } finally {
    release(canvas);
  }
};

/** The picture, ready to be drawn on a canvas. */
export const loadImageElement = async (
  file: Blob | null | undefined,
  options?: ReadOptions,
): Promise<HTMLImageElement> => {
  const blob = await normalizeImageFile(file, options);
  const picture = await openPicture(blob);
  if (picture && (!isSvg(blob) || canBeRead(picture))) return picture;
  throw new Error(
    'This browser could not open that picture. Re-save it as JPG or PNG and try again.',
  );
};

export const readDataUrl = (blob: Blob): Promise<string> =>
  new Promise((done, failed) => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result));
    reader.onerror = () => failed(new Error(UNREADABLE));
    reader.readAsDataURL(blob);
  });

export const fileToDataUrl = async (
  file: Blob | null | undefined,
  options?: ReadOptions,
): Promise<string> => readDataUrl(await normalizeImageFile(file, options));

/** Tells a video from a picture; null for anything else. */
export const sniffFileKind = async (file: File): Promise<'video' | PictureKind | null> =>
  file.type.startsWith('video/') || VIDEO_NAME.test(file.name)
    ? 'video'
    : sniffPictureKind(await readFileHead(file));
