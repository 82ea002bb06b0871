const MAX_PICTURE_CHARS = 180_000;
const PICTURE_DATA = /^data:image\/(?:png|webp);base64,[A-Za-z0-9+/=]+$/;

/** A PNG or WebP picture as text, of any size. */
export const isPictureData = (value: unknown): value is string =>
  typeof value === 'string' && PICTURE_DATA.test(value);

/** A picture small enough to be stored in the database. */
export const isPictureBlob = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= MAX_PICTURE_CHARS && isPictureData(value);

export const isSmallPictureDataUrl = isPictureBlob;
