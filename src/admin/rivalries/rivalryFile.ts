import { isRivalryBlob } from '../../domain/app/rivalryMedia';
import { createCanvas, drawPicture, naturalSize } from '../../photos/canvas';
import {
  fileToDataUrl,
  loadImageElement,
  readFileHead,
  sniffFileKind,
} from '../../photos/loadImage';
import { webpWithin } from '../../photos/webp';

/** A larger GIF goes to the store for big files. */
export const RIVALRY_INLINE_GIF_BYTES = 190_000;
/** The longest data URL of a picture that the database keeps. */
export const RIVALRY_MAX_CHARS = 230_000;

const WIDTHS = [720, 560, 420, 320];
const QUALITIES = [0.82, 0.65, 0.5];

const GIF_TOO_BIG =
  'This GIF is too big (limit about 190 KB). Make it shorter or smaller, or paste a link to it instead.';
const STILL_TOO_BIG = 'The picture is still too big after shrinking; use a smaller one';

export const isVideoUrl = (url: string): boolean => /\.(?:mp4|webm)(?=[?#]|$)/i.test(url);

/** A WebP says in its first bytes whether it moves. */
const MOVING_WEBP = /^RIFF.{4}WEBPVP8X.{4}(.)/s;
const MOVES = 2;

const isMovingWebp = async (file: Blob): Promise<boolean> => {
  const head = String.fromCharCode(...(await readFileHead(file)));
  const flags = MOVING_WEBP.exec(head)?.[1]?.charCodeAt(0) ?? 0;
  return (flags & MOVES) !== 0;
};

/** Whether a file is too big for the database and would not survive being shrunk. */
export const needsBigStore = async (file: File): Promise<boolean> => {
  const kind = await sniffFileKind(file);
  if (kind === 'video') return true;
  if (kind === 'gif') return file.size > RIVALRY_INLINE_GIF_BYTES;
  const chars = 'data:image/webp;base64,'.length + Math.ceil(file.size / 3) * 4;
  return kind === 'webp' && chars > RIVALRY_MAX_CHARS && isMovingWebp(file);
};

/** A picture for the database. GIFs and WebPs are kept as they are if they fit, so that they go on moving. */
export const fileToRivalryImage = async (file: Blob): Promise<string> => {
  const dataUrl = await fileToDataUrl(file);
  const isGif = dataUrl.startsWith('data:image/gif;base64,');
  const mayStay = isGif || dataUrl.startsWith('data:image/webp;base64,');
  if (mayStay && dataUrl.length <= RIVALRY_MAX_CHARS && isRivalryBlob(dataUrl)) return dataUrl;
  if (isGif) throw new Error(GIF_TOO_BIG);

  const picture = await loadImageElement(file).catch(() => {
    throw new Error('That file is not a picture');
  });
  const size = naturalSize(picture);
  for (const widest of WIDTHS) {
    const scale = Math.min(1, widest / size.width);
    const width = Math.max(1, Math.round(size.width * scale));
    const height = Math.max(1, Math.round(size.height * scale));
    const { canvas, context } = createCanvas({ width, height });
    drawPicture(context, picture, { width, height });
    const text = await webpWithin(canvas, QUALITIES, RIVALRY_MAX_CHARS);
    if (text) return text;
  }
  throw new Error(STILL_TOO_BIG);
};
