import type { TalkOptions } from '../types';
import { BANTER_CATS, type TalkTier } from './counts';

/** Everything at a table that may be worth a remark. The numbers go into the seeds of all draws. */
// biome-ignore format: in rows
export const TALK_EVENT_IDS = {
  double: 0, pass: 1, last: 2, roundWin: 3, roundLose: 4, start: 5, gameWin: 6, blank: 7, reply: 8,
  slow: 9, draw: 10, pattern: 11, streak: 12, habit: 13, stuck: 14, choke: 15, opener: 16,
  blockWhite: 17, blockWin: 18, blockLose: 19, gap: 20, passn: 21, roundStart: 22, thread: 23,
  gift: 24, giftBot: 25, partner: 26, why: 27, reads: 28, lockmate: 29, table: 30, dosh: 31,
} as const;

export type TalkEvent = keyof typeof TALK_EVENT_IDS;

const USUAL_WEIGHT = 0.5;

/** How much bots feel like talking about it. */
// biome-ignore format: in rows
const EVENT_WEIGHTS: Partial<Record<TalkEvent, number>> = {
  pass: 0.6, last: 0.9, roundWin: 1, roundLose: 1, start: 0.9, gameWin: 1, blank: 0.8, reply: 0.9,
  slow: 0.9, draw: 0.7, pattern: 1, streak: 0.9, habit: 1, stuck: 0.9, choke: 1, opener: 1,
  blockWhite: 1, blockWin: 1, blockLose: 1, gap: 1, passn: 1, roundStart: 1,
  why: 0.6, reads: 0.8, lockmate: 1, table: 0.7, dosh: 1,
};

export const weightOf = (event: TalkEvent): number => EVENT_WEIGHTS[event] ?? USUAL_WEIGHT;

/** Answered with a line or not at all: a picture would say nothing here. */
export const TEXT_ONLY_EVENTS: ReadonlySet<TalkEvent> = new Set([
  ...(['slow', 'draw', 'pattern', 'streak', 'habit', 'stuck', 'choke', 'opener'] as const),
  ...(['blockWhite', 'blockWin', 'blockLose', 'gap', 'passn', 'roundStart', 'thread'] as const),
  ...(['gift', 'giftBot', 'partner', 'why', 'reads', 'lockmate', 'table', 'dosh'] as const),
]);

/** The subject's own side keeps quiet. */
export const NO_TEAMMATE_EVENTS: ReadonlySet<TalkEvent> = new Set([
  ...(['reply', 'slow', 'habit', 'stuck', 'choke', 'passn', 'reads', 'dosh'] as const),
]);

/** A person's answer to these begins a new talk. */
export const NO_THREAD_EVENTS: ReadonlySet<TalkEvent> = new Set([
  ...(['start', 'opener', 'roundStart', 'partner', 'dosh'] as const),
]);

/** What the subject's own side says, and what the others say; a dot for nothing. */
// biome-ignore format: in rows
const EVENT_CATEGORIES: Partial<Record<TalkEvent, string>> = {
  double: 'be', pass: 'gm', last: 'bw', roundWin: 'be', start: 'ss', gameWin: 'vd', blank: 'kh',
  reply: 'rr', slow: 'tt', draw: '.u', pattern: '.p', streak: 'ol', stuck: 'nn', choke: 'jj',
  opener: 'ii', blockWhite: 'zz', blockWin: 'ff', blockLose: 'xx', gap: '22', passn: '33',
  roundStart: '44', gift: '99', giftBot: '00', partner: '11',
};

/** The category of a table line, or none: not every tier has every category. */
export const talkCategory = (
  event: TalkEvent,
  ownSide: boolean,
  tier: TalkTier,
  { c }: TalkOptions = {},
): string => {
  const chosen = event === 'habit' || event === 'thread';
  const category = (chosen ? c : EVENT_CATEGORIES[event]?.[ownSide ? 0 : 1]) ?? '';
  return category && BANTER_CATS[tier].includes(category) ? category : '';
};
