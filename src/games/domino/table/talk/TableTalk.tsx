import { replies } from '../settings/choices';
import type { TableDesk } from '../tableState';
import { canSay, talkBook } from './book';
import { EmoteMenu } from './EmoteMenu';

/** What the player can say, above their hand: one thing at a time. */
export function TableTalk({ desk }: { desk: TableDesk }) {
  const { mySeat, panel, pendingChips } = desk.state;
  const book = talkBook.here;
  if (mySeat < 0) return null;
  if (panel === 'emotes') return <EmoteMenu desk={desk} />;
  if (!book || !canSay(desk)) return null;
  if (panel === 'say') return <book.SayBox desk={desk} />;
  if (!pendingChips || !replies.on) return null;
  return <book.ReplyChips key={pendingChips.n} desk={desk} chips={pendingChips} />;
}
