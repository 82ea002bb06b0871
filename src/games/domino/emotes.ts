import { BANTER, type Banter } from './talk/counts';

/** What players say from the menu: twelve pictures, and eight phrases with the texts `e_` + id. */
export const EMOJIS = {
  laugh: '😂',
  cry: '😭',
  fire: '🔥',
  clap: '👏',
  think: '🤔',
  angry: '😡',
  cool: '😎',
  heart: '❤️',
  party: '🎉',
  eyes: '👀',
  shock: '😱',
  thumb: '👍',
} as const;

export const PHRASES = ['gg', 'nice', 'oops', 'hurry', 'wow', 'gl', 'wp', 'ty'] as const;

const MENU: readonly string[] = [...Object.keys(EMOJIS), ...PHRASES];
const CHIP = /^u([fsx])[a-j][1-5]$/;

/** From the menu, or a quick reply as rough as the table wants it: another tier's would shock a friendly table. */
export const maySay = (banter: Banter, id: unknown): boolean =>
  typeof id === 'string' &&
  (MENU.includes(id) || (banter !== 'off' && CHIP.exec(id)?.[1] === BANTER[banter]));
