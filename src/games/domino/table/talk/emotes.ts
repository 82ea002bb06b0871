/*
 * Finds the emoji for an id, ignoring names inherited from Object.prototype.
 */
import { EMOJIS } from '../../emotes';

export const emojiOf = (id: string): string | undefined =>
  Object.hasOwn(EMOJIS, id) ? EMOJIS[id as keyof typeof EMOJIS] : undefined;
