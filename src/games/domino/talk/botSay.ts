/*
 * Picks the bot that reacts to a table event and pushes its line or picture as an emote event.
 * `botSay` narrows the seats to possible speakers, draws one from a seeded generator, tests
 * whether it speaks, and then hands over to `sayLine` or `emotesFor`. A `Remark` carries the
 * shared inputs, including the single `rng`, so an added or skipped draw shifts those that follow.
 * Memory between calls sits in `room.botMem`: `chatAt` for the cooldown, `th` for an open
 * conversation, and whatever `pickLineId` keeps there.
 */
import { isActive, pushEvent } from '../roomSeats';
import { T } from '../timings';
import type { EmoteEvent, Rng, RoomState, SeatIndex, TalkOptions } from '../types';
import { BANTER, FAMS, type TalkTier } from './counts';
import { pickLineId } from './lineIds';
import { type Persona, personaOf } from './personas';
import { commandNumber, seededBy, sideOf } from './tableFacts';
import {
  NO_TEAMMATE_EVENTS,
  NO_THREAD_EVENTS,
  TALK_EVENT_IDS,
  type TalkEvent,
  TEXT_ONLY_EVENTS,
  talkCategory,
  weightOf,
} from './talkEvents';

/**
 * Serves both as a missing subject and as a missing addressee; `sayLine` leaves `to` out for a
 * negative seat.
 */
const NOBODY = -1;
/** The rest of the answers are pictures. */
const LINE_CHANCE = 0.8;

/** `heat` makes bots talkative; between two remarks they wait for `cooldown` milliseconds. */
const TEMPERS: Record<TalkTier | '', { heat: number; cooldown: number }> = {
  '': { heat: 1, cooldown: T.botChat },
  f: { heat: 1.7, cooldown: T.banterChat },
  s: { heat: 1.7, cooldown: T.banterChat },
  x: { heat: 2.3, cooldown: T.savageChat },
};

/** One thing that happened, and everything that its draws and lines need. */
interface Remark {
  room: RoomState;
  now: number;
  event: TalkEvent;
  subject: SeatIndex;
  options: TalkOptions;
  tier: TalkTier | '';
  rng: Rng;
}

/**
 * The check for nobody comes before `sideOf`, which is therefore not asked about seat -1.
 */
const isOwnSide = (room: RoomState, seat: SeatIndex, subject: SeatIndex): boolean =>
  seat === subject || (subject !== NOBODY && sideOf(room, seat) === sideOf(room, subject));

/**
 * Without `self` the subject is filtered out; with it, only the subject passes. An empty result
 * ends `botSay` before any draw is made or memory changed.
 */
const speakersFor = (
  room: RoomState,
  event: TalkEvent,
  subject: SeatIndex,
  { self, from }: TalkOptions,
  talking: boolean,
): SeatIndex[] => {
  // With talk off this rule is lifted, so a teammate can still react with a picture.
  const quietSide = talking && NO_TEAMMATE_EVENTS.has(event);
  const bots = [...room.seats.keys()].filter(seat => room.seats[seat]!.bot);
  const speakers = bots.filter(
    seat =>
      (seat === subject) === Boolean(self) &&
      (from?.includes(seat) ?? true) &&
      !(quietSide && isOwnSide(room, seat, subject)),
  );
  // The subject is appended after the filters, so `from` does not hold it back here. It comes
  // last, and the speaker draw depends on that order.
  const speaksOfItself = event === 'pass' || event === 'last';
  return speaksOfItself && bots.includes(subject) ? [...speakers, subject] : speakers;
};

const emotesFor = (
  { room, event, subject }: Remark,
  speaker: SeatIndex,
  { cheer, groan }: Persona,
): readonly string[] => {
  const own = isOwnSide(room, speaker, subject);
  switch (event) {
    case 'double':
      return own ? cheer : ['wow', 'shock', 'eyes'];
    case 'pass':
      return own ? groan : ['laugh', 'cool', 'thumb'];
    case 'last':
      // Must come before the test of `own`, which is also true for the subject itself.
      if (speaker === subject) return ['cool', 'fire'];
      return own ? ['clap', 'thumb'] : ['shock', 'eyes', 'hurry'];
    case 'roundWin':
    case 'gameWin':
      return own ? cheer : ['wp', 'gg', 'cry'];
    case 'roundLose':
      return groan;
    case 'start':
      return ['gl'];
    default:
      return cheer;
  }
};

/**
 * An empty result means there are no words. With a `fam`, the event is ignored and only `c`
 * counts: family `t` has `efghij`, so `c` = `a` gives an empty category.
 */
const categoryFor = (remark: Remark, speaker: SeatIndex): string => {
  const { room, event, subject, options, tier } = remark;
  const { fam, c = '' } = options;
  if (!tier) return '';
  if (fam) return c && FAMS[fam].cats.includes(c) ? c : '';
  return talkCategory(event, isOwnSide(room, speaker, subject), tier, options);
};

/** A person who is spoken to may answer, and is then answered in turn. */
const followThread = (remark: Remark, speaker: SeatIndex, addressee: SeatIndex): void => {
  const { room, now, event, options } = remark;
  const { th, end } = options;
  // Depth 0 is a valid thread, hence the comparison with undefined. A line inside a thread stores
  // its depth or closes the thread; when neither branch applies, the old thread stays as it was.
  if (th !== undefined) {
    room.botMem.th = end ? null : { with: addressee, bot: speaker, depth: th, at: now };
  } else if (isActive(room.seats[addressee]) && !NO_THREAD_EVENTS.has(event)) {
    room.botMem.th = { with: addressee, bot: speaker, depth: 0, at: now };
  }
};

const sayLine = (remark: Remark, tier: TalkTier, category: string, speaker: SeatIndex): void => {
  const { room, subject, options, rng } = remark;
  const { fam, a, b, th, end } = options;
  // An explicit `to` wins, even seat 0. Otherwise a bot talking about itself addresses nobody, and
  // other remarks go to the subject.
  const addressee = options.to ?? (options.self ? NOBODY : subject);
  const event: EmoteEvent = {
    k: 'emote',
    seat: speaker,
    id: pickLineId(room.botMem, tier, category, rng, fam),
    ...(addressee >= 0 && { to: addressee }),
    ...(a !== undefined && { a }),
    ...(b !== undefined && { b }),
    ...(th !== undefined && { th }),
    ...(th !== undefined && end && { end }),
  };
  followThread(remark, speaker, addressee);
  pushEvent(room, event);
};

/**
 * Lets one bot react to something that concerns the subject (-1: nobody), or none. The order of the
 * draws is fixed: the speaker, whether it speaks, line or picture, then the words.
 */
export const botSay = (
  room: RoomState,
  now: number,
  event: TalkEvent,
  subject: SeatIndex,
  options: TalkOptions = {},
): boolean => {
  const tier = BANTER[room.cfg.banter];
  const { heat, cooldown } = TEMPERS[tier];
  // Force counts only where the table has a tier; with talk off, cooldown and chance still apply.
  const forced = Boolean(options.force && tier);
  const { chatAt } = room.botMem;
  if (!forced && chatAt !== undefined && now - chatAt < cooldown) return false;

  const speakers = speakersFor(room, event, subject, options, tier !== '');
  if (!speakers.length) return false;
  // The same command, subject and event give the same draws on each machine. Adding 1 turns nobody
  // into 0, while seat 2 contributes 3 * 104729 = 314187.
  const rng = seededBy(
    commandNumber(room) * 7919,
    (subject + 1) * 104729,
    TALK_EVENT_IDS[event] * 31,
  );
  const speaker = speakers[Math.floor(rng() * speakers.length)]!;
  const persona = personaOf(room.seats[speaker]!.name);
  // A forced remark skips this draw, so its later draws come one step earlier. With talk 0.5,
  // weight 1 and savage heat 2.3 the product 1.15 is capped at 1.
  if (!forced && rng() > Math.min(1, persona.talk * weightOf(event) * heat)) return false;
  // `mk` needs the chosen speaker, so it runs only now. A falsy result cancels the remark;
  // otherwise its facts override the options of the same name.
  const known = options.mk ? options.mk(speaker) : {};
  if (!known) return false;

  const remark: Remark = {
    ...{ room, now, event, subject, tier, rng },
    options: { ...options, ...known },
  };
  const textOnly = TEXT_ONLY_EVENTS.has(event);
  const category = categoryFor(remark, speaker);
  if (!category && textOnly) return false;
  // this draw is taken even when its outcome is certain
  const inWords = category && (rng() < LINE_CHANCE || textOnly || forced);
  // Set only once something is sure to be said, so a remark dropped above starts no cooldown.
  room.botMem.chatAt = now;
  if (inWords && tier) {
    sayLine(remark, tier, category, speaker);
    return true;
  }
  const emotes = emotesFor(remark, speaker, persona);
  // A picture carries no addressee and leaves the conversation thread alone.
  pushEvent(room, { k: 'emote', seat: speaker, id: emotes[Math.floor(rng() * emotes.length)]! });
  return true;
};
