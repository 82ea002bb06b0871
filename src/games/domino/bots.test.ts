/*
 * Tests the computer players from whole games down to single decisions and playouts. Full games
 * run through `playGame`, which also hands each state to a callback, so that a bot's move can be
 * tried again on a changed copy of the room. Smaller tests build a position by hand and ask
 * `chooseAction` through `publicView`, as a bot sees it. Fixed seeds make every random choice
 * repeatable.
 */
import { describe, expect, test } from 'vitest';
import { chooseAction, learn } from './bots';
import { makeRng, publicView } from './engine';
import { rollout } from './playout';
import { reduce, toPublic } from './room';
import { playGame } from './selfPlay';
import { position, tile, tiles } from './testTable';
import type { BotLevel, BotMemory, HistoryEntry, RoomState, TableWishes } from './types';

const MODES: [string, TableWishes][] = [
  ['in teams', { mode: 'teams' }],
  ['by two', { mode: 'solo', seats: 2 }],
  ['by three', { mode: 'solo', seats: 3 }],
  ['by four', { mode: 'solo', seats: 4 }],
];

describe('whole games', () => {
  test.each(MODES)('played %s keep every rule', (_, cfg) => {
    // Nothing is expected here: the test fails only if `playGame` throws.
    for (let seed = 0; seed < 75; seed++) playGame({ ...cfg, botLevel: 'medium' }, seed);
  });

  test('come out the same from the same seed', () => {
    const [one, other] = [1, 2].map(() =>
      playGame({ banter: 'fun', targets: { game: 60 } }, 20261219),
    );
    expect(one!.room.events).toEqual(other!.room.events);
    // The order of the random draws counts: a change here gives players on two versions different games.
    expect(one!.room.session!.scores).toEqual([40, 70]);
  });
});

/** The same table for one seat, but the tiles that it can't see have changed places. */
const withOtherSecrets = (room: RoomState, seat: number): RoomState => {
  const round = room.round!;
  // What the seat can't know: the tiles in the other hands and the boneyard.
  const hidden = [
    ...round.hands.flatMap((hand, of) => (of === seat ? [] : hand)),
    ...round.boneyard,
  ];
  const swap = (held: number) => {
    const place = hidden.indexOf(held);
    // Moving each hidden tile three places round the list keeps every tile once and every hand its
    // size. Tiles that the seat knows stay as they are.
    return place < 0 ? held : hidden[(place + 3) % hidden.length]!;
  };
  // A draw records its tile, so it has to change along with the hands, or the history would
  // contradict them.
  const history = round.history.map(
    (entry): HistoryEntry => (entry.k === 'draw' ? { ...entry, tile: swap(entry.tile) } : entry),
  );
  const hands = round.hands.map(hand => hand.map(swap));
  return { ...room, round: { ...round, hands, boneyard: round.boneyard.map(swap), history } };
};

test.each<[BotLevel, number]>([
  ['medium', 20],
  ['hard', 20],
  ['insane', 1],
])('a %s bot never looks at a hidden tile, nor does the public record show one', (level, games) => {
  let compared = 0;
  // Long enough for the search to end by its count of samples, not by the clock.
  const cfg = { mode: 'solo', seats: 3, targets: { game: 30 }, botTimeMs: 60_000 } as const;
  for (let seed = 0; seed < games; seed++) {
    playGame({ ...cfg, botLevel: level }, seed, room => {
      if (room.deadline?.kind !== 'bot') return;
      const { seat, at } = room.deadline;
      const twin = withOtherSecrets(room, seat);
      expect(toPublic(twin)).toEqual(toPublic(room));
      // Both rooms get the same tick, time and random numbers, so a different event can only come
      // from the hidden tiles.
      const [seen, changed] = [room, twin].map(table => {
        const answer = reduce(table, { type: 'tick' }, at, { rng: makeRng(seed) });
        return answer.ok && answer.room.events.find(({ n }) => n === answer.room.seq);
      });
      expect(changed).toEqual(seen);
      compared += 1;
    });
  }
  // Without this count the test would pass even if no bot ever had a turn.
  expect(compared).toBeGreaterThan(10);
});

describe('a bot', () => {
  const levels: BotLevel[] = ['medium', 'hard', 'insane'];
  // Stands in for the random numbers: ranking moves draws one for each, so these cases must be
  // answered before that.
  const noChance = () => {
    throw new Error('nothing to decide');
  };

  test.each([
    ['waits for its turn', { hands: ['41', '42'], chain: '44', turn: 1 }, null],
    ['draws', { hands: ['51', '42'], chain: '44', boneyard: '00' }, { type: 'draw' }],
    ['passes', { hands: ['51', '42'], chain: '44' }, { type: 'pass' }],
    [
      'goes out',
      { hands: ['41', '42'], chain: '45 51' },
      { type: 'play', tile: tile('41'), end: 'L' },
    ],
    ['has one way at equal ends', { hands: ['41 33'], chain: '44' }, { type: 'play', end: 'L' }],
  ])('%s without a thought', (_, table, action) => {
    // In 'goes out', 41 fits both ends, 4 and 1, but as the last tile it is played at the first
    // one found. In the last case, 41 fits 4 on either side, and only the left move is kept.
    for (const level of levels) {
      const chosen = chooseAction(publicView(position(table), 0), level, noChance);
      if (action) expect(chosen).toMatchObject(action);
      else expect(chosen).toBeNull();
    }
  });

  // 5-2 opens a two, 4-3 a three; otherwise the two are alike.
  test.each([
    ['the next opponent', 1, '43'],
    ['the other opponent', 3, '43'],
    ['its partner', 2, '52'],
  ])('minds that %s passed on threes', (_, seat, choice) => {
    const round = position({ hands: ['52 43 00', '11', '66', '10'], chain: '56 64' });
    // The open ends are 5 and 4, so 52 opens a two and 43 a three. A pass on threes adds 4.5 to 43
    // for the next opponent and 2 for the other, and takes off 6 for the partner. The noise can
    // shift two moves by no more than 0.4 against each other, so every seed agrees.
    round.history.push({ k: 'pass', seat, ends: [3, 3] });
    for (let seed = 0; seed < 20; seed++) {
      const chosen = chooseAction(publicView(round, 0), 'hard', makeRng(seed));
      expect(chosen).toMatchObject({ tile: tile(choice) });
    }
  });

  test('remembers what a seat leaves open, once for each bot, up to six', () => {
    const round = position({ hands: ['00', '11'] });
    // A play on the left leaves `a` open, so the 4 is counted and the 2 is not.
    round.history.push({ k: 'play', seat: 1, tile: tile('42'), end: 'L', a: 4, b: 2 });
    const memory: BotMemory = {};
    for (let bot = 0; bot < 3; bot++) learn(memory, publicView(round, bot));
    expect(memory.exposed?.[1]).toEqual([0, 0, 0, 0, 3, 0, 0]);
    // Three and five make eight, but the count stops at 6.
    for (let later = 0; later < 5; later++) learn(memory, publicView(round, 0));
    expect(memory.exposed?.[1]?.[4]).toBe(6);
  });
});

// Seat 0 begins, at two open sixes.
test.each([
  ['goes out', ['61', '55', '20', '54'], '', 20],
  ['draws the last tile first', ['00', '55', '20', '54'], '65 44', -20],
  ['is blocked, and partners share the lowest hand', ['30', '54', '21', '53'], '', 20],
  ['is blocked, and two sides share it', ['30', '21', '54', '53'], '', 0],
])('a playout that %s', (_, hands, boneyard, points) => {
  // Going out with 61 leaves 10 + 2 + 9 = 21 pips, scored as 20. In the second case seat 0 draws
  // 44, then 65, and plays it; seat 1 goes out with 55 on the five, and 0 + 8 + 2 + 9 = 19 pips
  // count as 20 against seat 0. In the blocked cases nobody has a six: the lowest hands, 3 pips
  // each, belong to one side first and then to both.
  const play = (side: number) =>
    rollout(hands.map(tiles), tiles(boneyard), [6, 6], 0, [0, 1, 0, 1], side);
  expect(play(0)).toBe(points);
  // `toBe` tells 0 from -0, so a drawn round must not be negated.
  expect(play(1)).toBe(points && -points);
});
