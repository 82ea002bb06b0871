import { T } from '../timings';
import type { RoomState, SeatIndex, TalkOptions } from '../types';
import { botSay } from './botSay';
import { BANTER, type TalkTier } from './counts';
import { botsAmong, commandNumber, seatsAgainst, seededBy, sideOf } from './tableFacts';

/** How bots answer the ready-made lines that people send them, for a few turns at most. */

/** Answers before a talk is over. */
const THREAD_DEPTH: Record<TalkTier, number> = { f: 1, s: 2, x: 3 };

/** How often the bot that spoke last answers again, rather than another. */
const SAME_BOT_CHANCE = 0.75;

/** The first tones are answered with table lines, the others from the back-talk. */
const TONE_TO_CAT: Record<string, string> = { a: '5', b: '6', c: '7', d: '8' };

const answerTo = (tone: string): TalkOptions => {
  const category = TONE_TO_CAT[tone];
  return category ? { c: category } : { fam: 't', c: tone };
};

/** How far a person's talk with a bot has got; null if it is over, or was somebody else's. */
const openThread = ({ botMem }: RoomState, now: number, seat: SeatIndex, depth: number) => {
  const { th } = botMem;
  return th?.with === seat && now - th.at <= T.thread && th.depth < depth ? th : null;
};

/**
 * Answers a chip of the table's own tier. False for anything else, so that the bots may react plainly;
 * true even when no bot sits across from its sender.
 */
export const threadReply = (room: RoomState, now: number, seat: SeatIndex, id: string): boolean => {
  const tier = BANTER[room.cfg.banter];
  const [, chipTier, tone] = /^u([fsx])([a-j])[1-5]$/.exec(id) ?? [];
  if (!tier || chipTier !== tier || !tone) return false;

  const thread = openThread(room, now, seat, THREAD_DEPTH[tier]);
  const depth = (thread?.depth ?? 0) + 1;
  const bots = botsAmong(room, seatsAgainst(room, sideOf(room, seat)));
  if (!bots.length) return true;

  let from = bots;
  if (thread && bots.includes(thread.bot)) {
    const rng = seededBy(commandNumber(room) * 6007, (seat + 1) * 3571, depth * 131);
    const others = bots.filter(other => other !== thread.bot);
    from = rng() < SAME_BOT_CHANCE || !others.length ? [thread.bot] : others;
  }
  botSay(room, now, 'thread', seat, {
    ...answerTo(tone),
    force: 1,
    from,
    th: depth,
    ...(depth === THREAD_DEPTH[tier] && { end: 1 }),
  });
  return true;
};
