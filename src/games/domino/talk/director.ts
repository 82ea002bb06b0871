/** Where the referee lets the bots speak. */

export { botSay } from './botSay';
export { explainPlay, type PlayReason, sayWhy } from './explanations';
export { giftTalk, noteGift } from './gifts';
export { habitRemark, playProfile, trackHabit } from './habits';
export { lockmateTalk, readsTalk, tableTalk } from './openNumbers';
export { blockTalk, gapTalk } from './roundEnds';
export type { TalkEvent } from './talkEvents';
export { threadReply } from './threads';
