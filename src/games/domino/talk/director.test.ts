/*
 * Tests which bot speaks, what it says and how a conversation with a person runs on. Small helpers
 * set up a table in a fixed position, let `botSay` or `threadReply` act, and read back what was
 * heard. Chance is covered either by exact results for known command numbers or by hundreds of
 * numbers whose outcomes are collected. The last test plays whole games and checks the lines
 * against the list of what exists.
 */
import { describe, expect, test } from 'vitest';
import { makeRng } from '../random';
import { playGame } from '../selfPlay';
import { position } from '../testTable';
import type { BotMemory, EmoteEvent, TalkOptions, TalkThread } from '../types';
import { type Banter, lineCount } from './counts';
import { botSay, type TalkEvent, threadReply } from './director';
import { pickLineId } from './lineIds';
import { LINE_LISTS } from './lineLists';
import { heard, listsHeard, talkTable } from './testTalk';
import { TOPICS } from './topics';

/** Ann and Isis play against Ra and Horus. */
const TABLE = 'ann Ra Isis Horus';
/**
 * Shared by the tests here, so that results differ only by names, talk setting, event and command
 * number.
 */
const round = position({ hands: ['66', '55', '44', '33'], chain: '12 20' });

const say = (
  banter: Banter,
  event: TalkEvent,
  subject: number,
  seq: number,
  options?: TalkOptions,
): string[] => {
  // A new room for each call, so no cooldown or line memory carries over from the one before.
  const room = talkTable(TABLE, banter, round, seq);
  botSay(room, 1000, event, subject, options);
  return heard(room);
};

test('the draws are the same on every machine', () => {
  // Forcing removes the cooldown, the chance of silence and the pictures, so each number must give
  // a line.
  const starts = [41, 42, 43, 44, 45, 46].flatMap(seq =>
    say('savage', 'start', -1, seq, { force: 1 }),
  );
  // These depend on the seed and on the order of draws; an added or reordered draw in `botSay`
  // changes them.
  expect(starts).toEqual(['3 xs10', '1 xs3_0c', '2 xs5_20', '3 xs2', '3 xs3', '3 xs1_30']);
  // Unforced, only 5 of the 16 commands bring a remark. Partner 2 speaks from list `b`, opponents
  // 1 and 3 from `e`.
  const doubles = Array.from({ length: 16 }, (_, index) => say('fun', 'double', 0, 99 + index));
  expect(doubles.flat()).toEqual([
    ...['2 fb6 >0', '2 fb14 >0', '2 fb15 >0', '1 fe10_20 >0', '3 fe14 >0'],
  ]);
});

/** All that may be said over many commands: who speaks, and the list or the picture. */
const repertoire = (banter: Banter, event: TalkEvent, subject: number): string => {
  // One command shows one outcome; 400 of them are meant to bring out every possible one at least
  // once.
  const kinds = Array.from({ length: 400 }, (_, seq) => {
    const room = talkTable(TABLE, banter, round, seq);
    botSay(room, 1000, event, subject);
    return listsHeard(room).map(line => line.replace(/ >.*/, ''));
  });
  return [...new Set(kinds.flat())].sort().join(' ');
};

// With talk off only pictures appear. Seats 0 and 2 are partners, so for the double of seat 0 seat
// 2 cheers while 1 and 3 are surprised. Seat 0 is a person and never speaks.
test.each<[Banter, TalkEvent, number, string]>([
  ['off', 'double', 0, '1 eyes 1 shock 1 wow 2 clap 2 heart 2 nice 3 eyes 3 shock 3 wow'],
  ['off', 'last', 1, '1 cool 1 fire 2 eyes 2 hurry 2 shock 3 clap 3 thumb'],
  ['off', 'pass', 1, '1 cry 1 oops 2 cool 2 laugh 2 thumb 3 angry 3 oops'],
  ['fun', 'reply', 0, '1 cool 1 fr 1 nice 1 party 3 fire 3 fr 3 gg 3 thumb'],
  ['fun', 'draw', 0, ''], // this tier has no words for it, and a picture would say nothing
  ['spicy', 'draw', 0, '1 su 3 su'],
  ['spicy', 'slow', 0, '1 st 3 st'],
  ['spicy', 'streak', 1, '2 sl 3 so'],
])('talk %s, %s of seat %i: %s', (banter, event, subject, expected) => {
  expect(repertoire(banter, event, subject)).toBe(expected);
});

test('bots take a breath between two remarks, unless they must speak', () => {
  // A single command may be silent by chance, so this asks whether any of 50 speaks. When the
  // cooldown blocks, none can.
  const speaks = (banter: Banter, waited: number, options?: TalkOptions) =>
    Array.from({ length: 50 }, (_, seq) => {
      const room = talkTable(TABLE, banter, round, seq);
      room.botMem.chatAt = 1000;
      return botSay(room, 1000 + waited, 'passn', 0, options);
    }).includes(true);
  // The fun tier is blocked one millisecond before 6500 and free at 6500 itself. The savage tier
  // already speaks after 5500, and force does nothing with talk off.
  expect(speaks('fun', 6499)).toBe(false);
  expect(speaks('fun', 6500)).toBe(true);
  expect(speaks('savage', 5500)).toBe(true);
  expect(speaks('fun', 0, { force: 1 })).toBe(true);
  expect(speaks('off', 0, { force: 1 })).toBe(false);
});

test('a taken-over seat keeps the temper of its name', () => {
  const room = talkTable('Thoth ann ben cat', 'off', round);
  // The seat keeps its bot but gets another name with an addition, and the pictures must follow
  // the new name.
  room.seats[0]!.name = 'Sekhmet (bot)';
  // The copy is shallow, so the calls share one `botMem`; commands 10 seconds apart keep the
  // cooldown from silencing them.
  for (let seq = 0; seq < 200; seq++) botSay({ ...room, seq }, seq * 10_000, 'roundWin', 2);
  expect(new Set(heard(room))).toEqual(new Set(['0 fire', '0 angry', '0 gg']));
});

test('every line of a list is said before one comes back, and no flavour twice in a row', () => {
  const memory: BotMemory = {};
  const rng = makeRng(5);
  // 10 basic lines and 8 more make 18, so the 720 ids below are 40 full rounds.
  const count = lineCount('x', 'b');
  const ids = Array.from({ length: 40 * count }, () => pickLineId(memory, 'x', 'b', rng));
  // Parsing stops at the underscore, so `xb14_0c` gives 14.
  const places = ids.map(id => Number.parseInt(id.slice(2), 10));
  for (let start = 0; start < places.length; start += count) {
    expect(new Set(places.slice(start, start + count)).size).toBe(count);
    // A round must not open with the line that closed the one before, which the check for distinct
    // lines within a round would miss.
    expect(places[start]).not.toBe(places[start - 1]);
  }
  const tails = ids.flatMap(id => id.split('_')[1] ?? []);
  // Prefixes and suffixes are compared separately, each with the previous one of its kind, even if
  // plain lines came in between. The count above 50 keeps the check from passing on an almost
  // empty list.
  for (const kind of [/^[1-6]0$/, /^0[a-f]$/]) {
    const flavours = tails.filter(tail => kind.test(tail));
    expect(flavours.length).toBeGreaterThan(50);
    expect(flavours.filter((tail, index) => tail === flavours[index - 1])).toEqual([]);
  }
  // A line carries a prefix or a suffix, not both.
  expect(tails.every(tail => /^([1-6]0|0[a-f])$/.test(tail))).toBe(true);
});

describe('a talk with a person', () => {
  /** How each chip is answered, when one is sent every `pause` milliseconds. */
  const answers = (names: string, banter: Banter, chips: string[], pause = 5000) => {
    const room = talkTable(names, banter, round);
    return chips.map((chip, index) => {
      room.seq = index;
      // Emptied before each chip, so the first event is the answer to this chip; `botMem` stays,
      // as the thread lives there.
      room.events = [];
      const taken = threadReply(room, index * pause, 0, chip);
      const [event] = room.events as EmoteEvent[];
      // Without an event the plain result shows: false for a chip that was refused, true for one
      // taken without an answer.
      return event ? `${event.id.slice(0, 3)} ${event.th}${event.end ? ' end' : ''}` : taken;
    });
  };

  test('lasts as long as the heat of the table allows', () => {
    const chips = ['uxb1', 'uxe2', 'uxd3', 'uxa4'];
    // The depth grows with each answer until the third ends the thread, so the fourth chip starts
    // again at 1.
    expect(answers(TABLE, 'savage', chips)).toEqual([
      ...[expect.stringMatching(/^x6\d 1$/), 'txe 2'],
      ...[expect.stringMatching(/^x8\d 3 end$/), expect.stringMatching(/^x5\d 1$/)],
    ]);
    // At a fun table the first answer is already the last.
    expect(answers(TABLE, 'fun', ['ufj1'])).toEqual(['tfj 1 end']);
    // After more than 20 seconds the thread has lapsed, so the second chip is answered at depth 1
    // instead of 2.
    expect(answers(TABLE, 'savage', ['uxe1', 'uxe1'], 20_001)).toEqual(['txe 1', 'txe 1']);
  });

  test('takes only chips of the table’s tier, and only bots of another side answer', () => {
    // In turn: another tier, no chip at all, a tone beyond `j`, and a variant above 5.
    expect(answers(TABLE, 'savage', ['usb1', 'gg', 'uxk1', 'uxa6'])).toEqual(Array(4).fill(false));
    // The only bot is the person's partner, so the chip is accepted but nobody answers.
    expect(answers('ann ben Isis cat', 'savage', ['uxb1'])).toEqual([true]);
  });

  test('is mostly led by one bot', () => {
    const th: TalkThread = { with: 0, bot: 3, depth: 0, at: 0 };
    const speakers = Array.from({ length: 400 }, (_, seq) => {
      const room = talkTable(TABLE, 'savage', round, seq);
      room.botMem.th = th;
      // At 20 seconds exactly the thread still counts, so seat 3 keeps its lead.
      threadReply(room, 20_000, 0, 'uxa1');
      return heard(room)[0]![0];
    });
    // One decimal allows a difference below 0.05, so the share may lie between 0.70 and 0.80. Seat
    // 2 is the person's partner and must stay out.
    expect(speakers.filter(seat => seat === '3').length / 400).toBeCloseTo(0.75, 1);
    expect(speakers).not.toContain('2');
  });

  test('begins when a bot speaks to somebody who listens', () => {
    const threadAfter = (names: string, event: TalkEvent, subject: number) => {
      const room = talkTable(names, 'fun', round);
      // Forced, because a picture or silence would open no thread.
      botSay(room, 7, event, subject, { force: 1 });
      return room.botMem.th;
    };
    // The thread names the listener and the speaker and starts at depth 0; the first answer then
    // makes it 1.
    expect(threadAfter('ann ben cat Ra', 'passn', 0)).toEqual({ with: 0, bot: 3, depth: 0, at: 7 });
    expect(threadAfter('~ann ben cat Ra', 'passn', 0)).toBeUndefined();
    expect(threadAfter('ann ben cat Ra', 'opener', 0)).toBeUndefined();
    expect(threadAfter('ann ben cat Ra', 'start', -1)).toBeUndefined();
  });
});

test('in whole games, every line exists and has all that it speaks of', () => {
  const lists = new Map(LINE_LISTS.map(list => [list.key, list]));
  const said = new Set<string>();
  for (const banter of ['fun', 'spicy', 'savage'] as const) {
    for (let seed = 0; seed < 12; seed++) {
      // Seeds 0 to 11 cover tables of 2, 3 and 4 seats, with solo play for seeds 0, 4 and 8.
      const seats = 2 + (seed % 3);
      playGame({ seats, mode: seed % 4 ? 'teams' : 'solo', banter }, seed, ({ events, seq }) => {
        for (const event of events) {
          // The room may still hold events of earlier commands; only those with the current number
          // are looked at.
          if (event.n !== seq || event.k !== 'emote') continue;
          // Takes `nxo14_20` apart into list `nxo` and place 14. A picture has no place and is
          // skipped.
          const [, key = '', place] = /^([nt]?[fsx].)(\d+)(?:_..)?$/.exec(event.id) ?? [];
          if (!place) continue;
          const list = lists.get(key);
          // An unknown list counts as having 0 lines, so it fails here as well.
          expect(Number(place), event.id).toBeLessThanOrEqual(list?.count ?? 0);
          const { name, n, m, d, t } = { ...list!.uses.en, ...list!.uses.ar };
          // A line that uses a name needs an addressee, and one that uses a value needs the event
          // to carry `a` or `b`.
          const missing = [
            name && event.to === undefined,
            (n || d || t) && event.a === undefined,
            (m || t) && event.b === undefined,
          ];
          expect(missing.some(Boolean), `${event.id} lacks something`).toBe(false);
          // Drops the tier letter, so `nxo` becomes `no` and `xb` becomes `b`; a topic heard in
          // one tier is enough.
          said.add(key.replace(/[fsx](?=.$)/, ''));
        }
      });
    }
  }
  // not heard here: answers to people, words after the game, and what only a rare player brings about
  const heardElsewhere = /^([tu].|[5678rvdsiqy])$/;
  const topics = Object.values(TOPICS).flatMap(Object.keys);
  // A topic that no game brought up and that is not excused above is listed by name in the
  // failure.
  expect(topics.filter(topic => !said.has(topic) && !heardElsewhere.test(topic))).toEqual([]);
});
