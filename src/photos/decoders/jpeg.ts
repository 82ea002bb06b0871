import { canvasSize, type Size } from '../canvas';

/** What pictures are converted to. */
export const JPEG = { type: 'image/jpeg', quality: 0.92 } as const;

/** JPEG has no transparency: what is transparent becomes white, not black. */
export const PAPER = '#fff';

/** More than any screen of the app shows, and small enough to be uploaded. */
const MOST_PIXELS = 8_000_000;

export const jpegSize = (picture: Size): Size =>
  canvasSize(picture, Math.min(1, Math.sqrt(MOST_PIXELS / (picture.width * picture.height))));
