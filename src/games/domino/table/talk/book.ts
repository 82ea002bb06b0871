import { createExtra } from '../motion/extra';
import type { TableDesk } from '../tableState';
import { DominoI18n } from '../texts/i18n';
import { tierOfTable } from './tier';

export type TalkBook = typeof import('./talkBook');

export const talkBook = createExtra(() => import('./talkBook'));

const known = new Set<string>();

/** Puts a language's lines among the game's texts. */
export const learnLines = ({ DominoBanter }: TalkBook, lang: string): void => {
  for (const spoken of [lang, 'en']) {
    if (known.has(spoken)) continue;
    known.add(spoken);
    DominoI18n.learn(spoken, DominoBanter.dict(spoken));
  }
};

/** Whether the player can type something: only at a table that talks, once it knows how. */
export const canSay = (desk: TableDesk): boolean =>
  desk.state.mySeat >= 0 && tierOfTable(desk) !== '' && talkBook.here !== null;

/** Called when a table opens, and again if that failed. */
export const fetchTalk = (desk: TableDesk): void => {
  if (tierOfTable(desk) === '' || talkBook.here) return;
  void talkBook.fetch().then(book => {
    // Its button can appear now.
    if (book && desk.nodes.table?.isConnected) desk.draw();
  });
};
