import { cleanText } from '../base/idRules';

export const COMMENT_MAX = 200;
const WEB_ADDRESS = /(?:https?:\/\/|www\.)\S*/gi;

/** Brackets go first, or they could hide an address that appears once they are gone. */
export const cleanComment = (text: unknown): string =>
  cleanText(
    String(text ?? '')
      .replace(/[<>]/g, '')
      .replace(WEB_ADDRESS, ''),
    COMMENT_MAX,
  );
