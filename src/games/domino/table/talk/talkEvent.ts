/*
 * Turns a talk event into a speech bubble. The words are looked up once the talk book is there, if
 * the line needs it; then people's words are shown at once, a bot's emoji after a delay, and a
 * bot's sentence in its turn. Those turns rest on two values in the desk's state: when the queue
 * ends, and how many lines are still waiting.
 */
import { botLang, talk } from '../settings/choices';
import { DominoAudio } from '../sound/audio';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { learnLines, type TalkBook, talkBook } from './book';
import { isAnybodySpeaking, showBubble, type Words } from './bubbles';
import { botDelay, turnToSpeak } from './bubbleTimes';
import { emojiOf } from './emotes';
import { offerReplies, type TalkEvent } from './replies';
import { tierOfTable } from './tier';

/** Null for a line that has no text in any language. */
const wordsOf = (desk: TableDesk, event: TalkEvent, book: TalkBook | null): Words | null => {
  const emoji = emojiOf(event.id);
  if (emoji) return { text: emoji, isBig: true };
  const lang = botLang.eff;
  if (book) learnLines(book, lang);
  const id = book ? book.DominoBanter.split(event.id).id : event.id;
  const key = `e_${id}` as const;
  const line = t(key, undefined, lang);
  // With no text in this language or in English, `t` hands back the key itself.
  if (line === key) return null;
  const addressee = event.to === undefined ? undefined : desk.state.room?.seats[event.to];
  const text = book
    ? book.spokenLine(lang, event, line, addressee && book.calledName(addressee.name))
    : line;
  return { text, lang, tier: book?.DominoBanter.tierOf(id) };
};

const say = (desk: TableDesk, event: TalkEvent, words: Words): void => {
  DominoAudio.play('emote');
  showBubble(desk, event.seat, words);
};

/** Bots talk one at a time, each when the last one has been read. */
const queueLine = (desk: TableDesk, event: TalkEvent, words: Words): void => {
  const { state } = desk;
  const now = Date.now();
  // A line that waits may not have a bubble yet, so both are checked before the old end of the
  // queue is forgotten.
  if (!state.linesWaiting && !isAnybodySpeaking(desk)) state.bubbleQueueEnd = 0;
  // Spreading the text counts an emoji's surrogate pair as one character, not two.
  const turn = turnToSpeak(
    {
      length: [...words.text].length,
      delay: botDelay(event.seat, event.n),
      isAnswer: event.th !== undefined,
      isToMe: event.to !== undefined && event.to === state.mySeat,
    },
    state.bubbleQueueEnd,
    now,
  );
  // A remark to nobody in particular is dropped when too much talk is ahead of it.
  if (!turn) return;
  state.bubbleQueueEnd = turn.queueEnd;
  state.linesWaiting += 1;
  if (turn.typing) {
    desk.later(turn.at - now, () => showBubble(desk, event.seat, { text: '', isTyping: true }));
  }
  // The typing bubble comes at `turn.at` and the words `turn.typing` later: with 1000 and 1900,
  // they appear at 2900.
  desk.later(turn.at + turn.typing - now, () => {
    state.linesWaiting -= 1;
    say(desk, event, { ...words, isLine: true });
    if (event.to === state.mySeat) offerReplies(desk, event);
  });
};

const showWords = (desk: TableDesk, event: TalkEvent, isBot: boolean): void => {
  const words = wordsOf(desk, event, talkBook.here);
  if (!words) return;
  if (!isBot) say(desk, event, words);
  else if (words.isBig) desk.later(botDelay(event.seat, event.n), () => say(desk, event, words));
  else queueLine(desk, event, words);
};

/** Somebody at the table says something. */
export const showTalkEvent = (desk: TableDesk, event: TalkEvent): void => {
  const speaker = desk.state.room?.seats[event.seat];
  if (!speaker || (speaker.bot && !talk.on)) return;
  const { bot } = speaker;
  // Emojis need no book, and neither do tables without a tier, so these are shown without loading
  // it.
  if (talkBook.here || emojiOf(event.id) || !tierOfTable(desk)) {
    showWords(desk, event, bot);
    return;
  }
  void talkBook.fetch().then(() => {
    // The table may have left the page while the book was loading.
    if (desk.nodes.table?.isConnected) showWords(desk, event, bot);
  });
};
