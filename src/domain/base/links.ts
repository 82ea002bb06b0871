import { isPictureData } from './pictures';

const SECURE_LINK = /^https:\/\//i;
const RESET_LINK = /^(?:https:\/\/[^/?#\s]+)?\/\?reset=([0-9a-f]{64})$/;
/** What could end or escape a quoted address in a style. */
const STYLE_BREAKERS = /["'()\\\s]/g;

/** What a machine is called at home: by itself, and by the phones around it. */
const HOME_NAME = /^http:\/\/(?:localhost|\d+(?:\.\d+){3})(?=[:/])/;

let ownPictures = '';
let isAnyName = false;

const withoutName = (link: string): string =>
  isAnyName ? link.replace(HOME_NAME, 'http://home') : link;

/**
 * Lets links to one more origin count as secure, such as "http://localhost:8080": the backend of a
 * one-machine deployment, which serves its own pictures. Empty everywhere else. With `anyName`, the links may
 * use any of the machine's names, not only the one given here.
 */
export const allowPictureOrigin = (origin: string, anyName = false): void => {
  isAnyName = anyName;
  ownPictures = origin ? withoutName(`${origin.replace(/\/+$/, '')}/`) : '';
};

/** The one rule for outside links; every other link rule stands on it. */
export const isSecureLink = (value: unknown): value is string =>
  typeof value === 'string' &&
  (SECURE_LINK.test(value) || (ownPictures !== '' && withoutName(value).startsWith(ownPictures)));

/** The parts of an address, or null for any other text. `URL.canParse` is missing in Safari 16. */
export const addressFrom = (text: string): URL | null => {
  try {
    return new URL(text);
  } catch {
    return null;
  }
};

/** The token of a password-reset link, or null. */
export const resetTokenFromUrl = (address: unknown): string | null =>
  (typeof address === 'string' && RESET_LINK.exec(address)?.[1]) || null;

/**
 * What a tapped notification opens: a path of this app, and never another site. Browsers read both
 * "//other.site" and "/\other.site" as one, even with a tab or a line break in between.
 */
export const localUrl = (address: unknown): string => {
  const path = typeof address === 'string' ? address.trim() : '';
  if (path.startsWith('/')) return /^\/[\t\n\r]*[/\\]/.test(path) ? '/' : path;
  const token = resetTokenFromUrl(path);
  return token ? `/?reset=${token}` : '/';
};

const escapeForStyle = (character: string): string => {
  const encoded = encodeURIComponent(character);
  return encoded === character
    ? `%${character.charCodeAt(0).toString(16).toUpperCase().padStart(2, '0')}`
    : encoded;
};

/** A picture as a style value: `url("…")`, or "none" for anything that is not a picture we accept. */
export const cssImageUrl = (value: unknown): string =>
  isSecureLink(value) || isPictureData(value)
    ? `url("${value.replace(STYLE_BREAKERS, escapeForStyle)}")`
    : 'none';
