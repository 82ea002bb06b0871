/*
 * Checks on small prepared positions which bots speak, from which list and to whom, and which
 * reasons and habits they find. A line heard reads "1 x9 >0": seat 1 speaks from list x9 to seat
 * 0. played makes a real move and hands back the state before and after it, which the talk
 * functions compare. speakers and reasons repeat a call under many command numbers, because the
 * choice varies with them, and collect all the outcomes.
 */
import { describe, expect, test } from 'vitest';
import { applyAction, legalMoves } from '../round';
import { position, tile } from '../testTable';
import type { HistoryEntry, PlayProfile, RoomState, RoundResult, RoundState } from '../types';
import type { Banter } from './counts';
import {
  blockTalk,
  explainPlay,
  gapTalk,
  giftTalk,
  habitRemark,
  lockmateTalk,
  noteGift,
  playProfile,
  readsTalk,
  tableTalk,
  trackHabit,
} from './director';
import { listsHeard, talkTable } from './testTalk';

/** Passes as "2:35": seat 2 on three and five. Plays as "2=35": seat 2 put the three-five down. */
const history = (text: string): HistoryEntry[] =>
  text
    .split(' ')
    .filter(Boolean)
    .map(([seat, kind, a, b]) =>
      kind === ':'
        ? { k: 'pass', seat: Number(seat), ends: [Number(a), Number(b)] }
        : { k: 'play', seat: Number(seat), tile: tile(`${a}${b}`), end: 'R', a: 0, b: 0 },
    );

/** Plays a tile for the seat whose turn it is, and returns the room before and after. */
const played = (room: RoomState, pair: string, end?: 'L' | 'R') => {
  const before = room.round!;
  // Without a given end the comparison holds for every legal move, so the first one with this tile
  // is taken; name the end where a tile fits both.
  const move = legalMoves(before, before.turn).find(
    legal => legal.tile === tile(pair) && (end ?? legal.end) === legal.end,
  )!;
  const answer = applyAction(before, before.turn, { type: 'play', ...move });
  if (!answer.ok) throw new Error(answer.error);
  return { before, mover: before.turn, move, room: { ...room, round: answer.state } };
};

/** Who may speak over many commands, with the list: "1 x9". */
const speakers = (room: RoomState, speak: (room: RoomState) => unknown): string[] => {
  const kinds = new Set<string>();
  for (let seq = 0; seq < 120; seq++) {
    // Every run gets its own events and a deep copy of the memory. The talk functions write to
    // botMem, so with a shared one the first remark could silence the later runs.
    const table = { ...room, seq, events: [], botMem: structuredClone(room.botMem) };
    speak(table);
    for (const line of listsHeard(table)) kinds.add(line);
  }
  return [...kinds].sort();
};

/**
 * Seats 0 and 2 play against 1 and 3, so ann, the only person, has Isis for a partner.
 */
const TEAMS = 'ann Ra Isis Horus';

describe('a gift', () => {
  // The one-one would have left the next player, who holds a single tile, without a move.
  const giving = (names: string, banter: Banter = 'savage') => {
    // The ends are 1 and 6. Seat 0 plays the six-four and opens a 4, on which seat 1 puts its only
    // tile and wins; the one-one would have left 1 and 6, and the four-three fits neither.
    const hands = ['64 11', '43', '55 33', '22 20'].slice(0, names.split(' ').length);
    const round = position({ hands, chain: '12 26' });
    const step = played(talkTable(names, banter, round), '64', 'R');
    // The note goes into botMem, which the room returned by the next played call still shares.
    noteGift(step.room, step.before, step.mover, step.move);
    const over = played(step.room, '43', 'R');
    noteGift(over.room, over.before, over.mover, over.move);
    return over.room;
  };
  const talk = (room: RoomState) => giftTalk(room, 0, room.round!.result!);

  // When seat 0 is a person, the winning bots speak from x9 and the giver's own partner from x1.
  // When seat 0 is a bot, it speaks itself, from x0, to the person, wherever they sit.
  test.each([
    [TEAMS, ['1 x9 >0', '2 x1 >0', '3 x9 >0']],
    ['ann ben Isis cat', ['2 x1 >0']],
    ['ann Ra ben cat', ['1 x9 >0']],
    ['Ra ann Isis Horus', ['0 x0 >1']],
    ['Ra Isis Horus ann', ['0 x0 >3']],
    ['Ra Isis ann Horus', ['0 x0 >2']],
    ['~ann Ra ben Isis', []],
    ['ann Ra Isis', ['1 x9 >0']], // alone, the third one lost too
    ['ann ben Isis', []],
  ])('at the table of %s', (names, expected) => {
    expect(speakers(giving(names), talk)).toEqual(expected);
  });

  test('is none when no other move would have stopped the next player', () => {
    // The ends are 4 and 6, and both tiles of seat 0 go on the 6. The 4 stays open for the
    // four-three whichever is played, so there was nothing to give away.
    const round = position({ hands: ['61 65', '43', '55 33', '22 20'], chain: '42 26' });
    const step = played(talkTable(TEAMS, 'savage', round), '65');
    noteGift(step.room, step.before, step.mover, step.move);
    expect(step.room.botMem.gift).toBeNull();
  });
});

describe('a blocked round', () => {
  const blocked = (names: string, hands: string[], seq: number) => {
    const round = position({ hands });
    const side = 0;
    // The result is put together by hand: blockTalk reads only its type, tie, side and hands, so
    // no round has to be played to a block.
    const result = { type: 'blocked', winner: 0, side, tie: false, hands: round.hands };
    const room = talkTable(names, 'fun', round, seq);
    blockTalk(room, 0, result as RoundResult);
    return listsHeard(room)[0];
  };
  const HANDS = ['10', '66', '20', '55'];

  // List ff is the winners' line, fx the losers' and fz that of a loser left with the blank
  // double, which goes before the other two. The command number decides only if both sides have
  // bots: Isis, the sole bot at the second table from the top that wins, speaks although the
  // number is odd. Where two bots could speak, the pattern accepts either.
  test.each([
    ['ann Ra Isis ben', HANDS, 0, '2 ff >3'],
    ['ann Ra Isis ben', HANDS, 1, '1 fx >0'],
    ['ann ben Isis cat', HANDS, 1, '2 ff >1'],
    ['ann Ra ben Isis', HANDS, 0, expect.stringMatching(/[13] fx >0/)],
    ['ann Ra Isis Horus', ['10', '66', '20', '00'], 0, '3 fz >0'],
    ['Isis Ra Thoth Horus', HANDS, 0, expect.stringMatching(/[02] ff >1/)],
    ['ann ben cat dan', HANDS, 0, undefined],
  ])('at the table of %s, holding %s, after %i commands: %s', (names, hands, seq, line) => {
    expect(blocked(names, hands, seq)).toEqual(line);
  });
});

test('a long lead is rubbed in once for every 45 points', () => {
  const room = talkTable(
    'ann Ra ben Isis',
    'savage',
    position({ hands: ['10', '66', '20', '55'] }),
  );
  // The leads in turn: 89 is too small, 90 opens band 2 and 134 is still in it, 135 opens band 3,
  // 100 and 140 bring nothing new, and 180 opens band 4.
  const said = [89, 90, 134, 135, 100, 140, 180].map((lead, round) => {
    room.session!.scores = [10, 10 + lead];
    // a remark that chance or the last one silenced is tried again
    return Array.from({ length: 40 }, (_, seq) => {
      room.seq = seq;
      // The time moves on by 10,000 with each try and never goes back between leads, so a pause
      // after one remark does not hide the next.
      return gapTalk(room, (round * 40 + seq) * 10_000);
    }).filter(Boolean).length;
  });
  expect(said).toEqual([0, 1, 0, 1, 0, 0, 1]);
  expect(room.events[0]).toMatchObject({ a: 90, to: 0 });
  // The lead is still 180, but another game number makes a new key, and the remark is free again.
  room.session!.gameNo += 1;
  expect(speakers(room, table => gapTalk(table, 1e9))).toEqual(['1 x2 >0', '3 x2 >0']);
  room.session!.winnerSide = 1;
  expect(speakers(room, table => gapTalk(table, 1e9))).toEqual([]);
});

describe('habits', () => {
  const profile = (counts: Partial<PlayProfile>): PlayProfile => ({
    ...playProfile(talkTable(TEAMS, 'fun'), 0),
    mv: 20,
    ...counts,
  });

  // The profile stands at 20 moves unless a row says otherwise. A remark made at move 16 silences
  // the next one; the same remark is still held back 11 moves later and allowed after 12. In the
  // last row 3 and 4 both have 9 chances, ahead of 0 with 6 and 5 with 5, and the lower of the two
  // is named.
  test.each<[string, Partial<PlayProfile>, ReturnType<typeof habitRemark>]>([
    ['heavy first', { ch: 5, hi: 4 }, { c: 'a' }],
    ['too few choices', { ch: 4, hi: 4 }, null],
    ['spoken of just now', { ch: 5, hi: 4, hg: 16 }, null],
    ['the same one not long ago', { ch: 5, hi: 4, hg: 9, sd: { a: 9 } }, null],
    ['the same one long ago', { ch: 5, hi: 4, hg: 8, sd: { a: 8 } }, { c: 'a' }],
    ['light first', { ch: 8, lo: 6 }, { c: 'c' }],
    ['quick, in turn with heavy', { ch: 10, hi: 8, fs: 8, mv: 21 }, { c: 'y' }],
    [
      'the number that was possible most often',
      { nm: [6, 0, 0, 9, 9, 5, 0], no: [6, 0, 0, 9, 9, 5, 0] },
      { c: 'q', a: 3 },
    ],
  ])('%s', (_, counts, remark) => {
    expect(habitRemark(profile(counts))).toEqual(remark);
  });

  test('are counted from what a player could have done', () => {
    const round = position({ hands: ['66', '55', '44', '33'] });
    const room = { ...talkTable(TEAMS, 'fun', round), turnAt: 1000 };
    const moves = ['64', '62', '11'].map(pair => ({ tile: tile(pair), end: 'L' as const }));
    // The turn began at 1000, so this move took 1799 and counts as quick, while the next took 1800
    // and does not. The third has a single legal move: it adds to mv and one, but not to the
    // choices, the quick moves or the numbers.
    trackHabit(room, 0, moves, tile('64'), 2799);
    trackHabit(room, 0, moves, tile('11'), 2800);
    trackHabit(room, 0, moves.slice(0, 1), tile('64'), 2799);
    // The six-four is the heaviest of the three tiles and the one-one the lightest. The numbers 1,
    // 2, 4 and 6 were possible in both real choices, hence the twos in `no`; `nm` counts only
    // those on the tile that was played.
    expect(playProfile(room, 0)).toMatchObject({
      ...{ mv: 3, ch: 2, hi: 1, lo: 1, fs: 1, one: 1 },
      no: [0, 2, 2, 0, 2, 0, 2],
      nm: [0, 1, 0, 0, 1, 0, 1],
    });
  });
});

describe('the open ends', () => {
  const withHistory = (round: RoundState, text: string) => ({ ...round, history: history(text) });

  test('a partner who is shut out complains, or the others gloat', () => {
    const round = position({ hands: ['35 31', '50', '66', '44'], chain: '52 23' });
    // The ends were 5 and 3. The three-five on the 3 makes both ends 5, a number that seat 2 has
    // passed on.
    const step = played(talkTable(TEAMS, 'savage', withHistory(round, '2:35')), '35', 'R');
    const talk = (room: RoomState) => lockmateTalk(room, step.before, 0, step.move, 0);
    expect(speakers(step.room, talk)).toEqual(['1 nxm >0', '2 nxn >0', '3 nxm >0']);
    // The three-one leaves 5 and 1, and nothing shows that seat 2 lacks a 1, so nobody complains.
    const kinder = played(talkTable(TEAMS, 'savage', withHistory(round, '2:35')), '31');
    expect(lockmateTalk(kinder.room, kinder.before, 0, kinder.move, 0)).toBe(false);
  });

  test('a dead number is called out once in a round, and nobody is addressed', () => {
    // All seven tiles with a 6 are in this chain, and both its ends are 6. Cutting off the last
    // three characters below removes the six-six and leaves six of them, which is the case for
    // list l.
    const chain = '61 10 06 62 23 36 64 45 56 66';
    const round = position({ hands: ['55', '44', '33', '22'], chain });
    const room = talkTable(TEAMS, 'fun', round);
    const move = { tile: tile('66'), end: 'R' as const };
    expect(tableTalk(room, 0, move, 0)).toBe(true);
    expect(room.events.at(-1)).toMatchObject({ a: 6, id: expect.stringMatching(/^nfh/) });
    expect(room.events.at(-1)).not.toHaveProperty('to');
    // The late time shows that the key stored for this round and number keeps the second call
    // silent, not a pause between remarks.
    expect(tableTalk(room, 0, move, 99_999)).toBe(false);
    const nearly = talkTable(TEAMS, 'fun', position({ hands: ['55'], chain: chain.slice(0, -3) }));
    const last = (table: RoomState) => tableTalk(table, 0, { ...move, tile: tile('65') }, 0);
    expect(speakers(nearly, last)).toEqual(['1 nfl', '2 nfl', '3 nfl']);
  });

  test('a pass reveals what a player lacks, and what they must hold', () => {
    const reads = (chain: string, passes: string) => {
      const round = position({ hands: ['66', '55', '44', '33'], chain });
      const room = talkTable(TEAMS, 'savage', withHistory(round, passes));
      return speakers(room, table => readsTalk(table, 0, 0));
    };
    expect(reads('35', '0:35')).toEqual(['1 nxj >0', '1 nxk >0', '3 nxj >0', '3 nxk >0']);
    // Both ends are 5 here, so the list for a single lacking number, i, takes the place of j. Only
    // seats 1 and 3 speak, as the passer's partner is left out.
    expect(reads('53 35', '0:55')).toEqual(['1 nxi >0', '1 nxk >0', '3 nxi >0', '3 nxk >0']);
    // with four numbers missing, too few tiles are left to guess
    expect(reads('35', '0:35 0:01 0:24')).toEqual(['1 nxj >0', '3 nxj >0']);
  });
});

/** Every reason that is given over many commands, in short: "d43>1!" is forced and aimed at seat 1. */
const reasons = (hand: string, chain: string, pair: string, past: string): string => {
  const round = position({ hands: [hand, '55 00', '44 22', '33 11'], chain });
  const room = talkTable(TEAMS, 'fun', { ...round, history: history(past) });
  const step = played(room, pair);
  const given = Array.from({ length: 60 }, (_, seq) => {
    const reason = explainPlay({ ...step.room, seq }, step.before, 0, step.move);
    // No reason at all is written as "-", so a missing reason shows up in the result like any
    // other.
    const { c, a = '', b = '', to, force } = reason ?? { c: '-' };
    return `${c}${a}${b}${to === undefined ? '' : `>${to}`}${force ? '!' : ''}`;
  });
  return [...new Set(given)].sort().join(' ');
};

// In the d row the one-four leaves 4 and 3, both of which seat 1 has passed on; in the e row it
// has passed on the 3 alone. In the g rows the partner has played two fours, which counts as a
// reason to open a 4 until a pass shows that they have none left.
test.each([
  // hand, chain, tile played, earlier in the round, reasons
  ['34 66', '12 23', '34', '', 'a'],
  ['31 66', '12 23', '31', '', '-'], // one tile, but it fits both ends
  ['66 65 10', '', '66', '', 'b6 c66'],
  ['65 10', '', '65', '', 'c65'],
  ['63 43 10', '12 23', '63', '', 'c36'],
  ['41 20 13', '12 23', '41', '1:34', 'd43>1!'],
  ['41 20 13', '12 23', '41', '1:33', 'e3>1'],
  ['41 20 13', '12 23', '41', '2:34', '-'], // a partner's gaps are no reason
  ['34 14 44 24', '12 23', '34', '', 'f4'],
  ['34 13', '12 23', '34', '2=45 2=46', 'g4'],
  ['34 13', '12 23', '34', '2=45 2=46 2:40', '-'],
])('a bot that holds %s at "%s" plays %s after "%s" because of %s', (...given) => {
  const [hand, chain, pair, past, expected] = given;
  expect(reasons(hand, chain, pair, past)).toBe(expected);
});
