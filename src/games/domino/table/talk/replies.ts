import type { RoomEvent } from '../../types';
import { replies } from '../settings/choices';
import type { TableDesk } from '../tableState';
import { talkBook } from './book';
import { tierOfTable } from './tier';

export type TalkEvent = Extract<RoomEvent, { k: 'emote' }>;

/** Quick answers, for a while after a bot has spoken to the player. */

const OFFERED_MS = 10_000;

/** All remarks but those that need no answer: these are listed by family (none for table lines) and category. */
const isAnswerable = (id: string): boolean => !/^(?:n[fsx][no]|[fsx][s41])\d/.test(id);

export const offerReplies = (desk: TableDesk, event: TalkEvent): void => {
  const { state } = desk;
  const tier = tierOfTable(desk);
  const book = talkBook.here;
  if (!replies.on || !tier || !book || event.end) return;
  const { id } = book.DominoBanter.split(event.id);
  if (book.DominoBanter.tierOf(id) !== tier || !isAnswerable(id)) return;

  const offered = { n: event.n, tier, at: Date.now() };
  state.pendingChips = offered;
  desk.draw();
  desk.later(OFFERED_MS, () => {
    if (state.pendingChips !== offered) return;
    state.pendingChips = null;
    desk.draw();
  });
};
