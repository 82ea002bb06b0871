import { withoutTowers } from './accents';
import { asText } from './asText';

/** What may become a step of a database path. Everything typed by a person or read from a link passes one of these first. */

export const ID_PATTERN = /^[A-Za-z0-9_-]{1,40}$/;

export const NAME_PATTERN = /^[^.$#[\]/\x00-\x1f]{1,40}$/;

/** Like a name, but without ":", which joins the parts of report keys. */
export const STRICT_NAME_PATTERN = /^[^.$#[\]/:\x00-\x1f]{1,40}$/;

export const BAD_KEY_CHARS = /[.$#[\]/\x00-\x1f]/;

/**
 * Keys that no record may have. The database's client calls the last one on every record, so a single record with
 * such a key stops every page that reads it.
 */
export const RESERVED_KEYS: ReadonlySet<string> = new Set([
  '__proto__',
  'constructor',
  'prototype',
  'hasOwnProperty',
]);

/** What every object has by birth, such as `toString`, is no id either: a look-up would find it in any record. */
export const isId = (value: unknown): boolean => {
  const id = asText(value);
  return ID_PATTERN.test(id) && !RESERVED_KEYS.has(id) && !(id in Object.prototype);
};

/** Some sources write ids as numbers, others as text. */
export const isSameId = (a: unknown, b: unknown): boolean => String(a) === String(b);

/** Answers the id as text, or throws the sentence that the screen shows. */
export const requireId = (value: unknown, refusal: string): string => {
  if (!isId(value)) throw new Error(refusal);
  return String(value);
};

export const requireName = (value: unknown, refusal = 'Invalid username'): string => {
  if (typeof value !== 'string' || !NAME_PATTERN.test(value)) throw new Error(refusal);
  return value;
};

/** Characters that leave no mark, among them the Braille blank: a text of nothing else is empty. */
const UNSEEN = /^[\p{Default_Ignorable_Code_Point}\p{Cf}\p{Cc}\p{Z}\u2800]*$/u;

/** Free text as it is stored: no angle brackets, single spaces, trimmed, cut to the field's length. */
export const cleanText = (value: unknown, max: number): string => {
  const text = withoutTowers(asText(value)).replace(/[<>]/g, '').replace(/\s+/g, ' ');
  const shown = text.trim().slice(0, max);
  return UNSEEN.test(shown) ? '' : shown;
};
