/*
 * Checks the rules of the game from one deal up to a whole session, by calling the engine's
 * functions on states built by hand. The round tests put a position through applyAction and look
 * at the new state or the error code that comes back. The session tests play no tiles: they feed
 * made-up round results to sessionOnRoundEnd and carry the returned session on to the next call.
 * Tiles are written as two digits, so '42' is the tile with a 4 and a 2.
 */
import { describe, expect, test } from 'vitest';
import {
  applyAction,
  legalMoves,
  newRound,
  newSession,
  publicView,
  roundScore,
  sessionAdvance,
  sessionGigaVote,
  sessionOnRoundEnd,
  ticketKey,
  withDefaults,
} from './engine';
import { dealing, position, tile, tiles } from './testTable';
import type { GigaVote, RoundAction, RoundResult, RoundState, SessionState } from './types';

/**
 * For moves that must succeed: a refusal becomes a thrown error, so the test stops with the
 * engine's own error code instead of failing later on a missing state.
 */
const play = (round: RoundState, seat: number, action: RoundAction): RoundState => {
  const answer = applyAction(round, seat, action);
  if (!answer.ok) throw new Error(answer.error);
  return answer.state;
};

describe('a deal', () => {
  // In the first row 33 opens although 65 weighs more, because a double goes before any plain
  // tile. In the last row 53 and 26 both have 8 pips, and the 6 beats the 5.
  test.each([
    ['the highest double', ['00 11 64 65 63 62 61', '33 54 53 52 51 50 43'], 1, '33'],
    [
      'the heaviest tile without a double',
      ['01 02 03 04 05 06 12', '13 14 15 16 23 24 56'],
      1,
      '56',
    ],
    ['of equal sums the higher half', ['01 02 03 04 53 06 12', '13 14 15 16 23 24 26'], 1, '26'],
  ])('is opened by %s', (_, hands, opener, first) => {
    const round = newRound({ mode: 'solo', seats: 2 }, dealing(...hands), { first: true });
    expect(round).toMatchObject({ turn: opener, mustPlay: tile(first) });
    // Two hands of seven out of 28 tiles leave 14.
    expect(round.boneyard).toHaveLength(14);
    // While the table is empty the end is 'C', neither left nor right, and the tile in mustPlay is
    // the one legal move.
    expect(legalMoves(round, opener)).toEqual([{ tile: tile(first), end: 'C' }]);
    expect(legalMoves(round, 1 - opener)).toEqual([]);
  });

  // Teams need four seats whatever was asked for, 9 is cut down to 4, and a value that isn't a
  // number becomes 2. The cast lets the test pass what the type forbids.
  test.each([
    [{ mode: 'teams', seats: 2 }, 4],
    [{ mode: 'solo', seats: 9 }, 4],
    [{ mode: 'solo', seats: 'x' as unknown as number }, 2],
  ] as const)('of %o has %i seats', (cfg, seats) => {
    expect(withDefaults(cfg).seats).toBe(seats);
  });
});

describe('a move', () => {
  // The open ends are 4 and 1, so 42 fits on the left only and 66 nowhere. In `forked` the ends
  // are the same, but 41 fits both, and that is why the end must be named there.
  const open = position({ hands: ['42 51', '43 66', '21', '65'], chain: '46 61', chooser: 0 });
  const fresh = position({ hands: ['42', '43', '21', '65'], chooser: 0 });
  const stock = position({ hands: ['42', '66', '21'], chain: '11', boneyard: '30 31' });
  const stuck = position({ hands: ['42', '66', '21'], chain: '11' });
  const forked = position({ hands: ['41 66', '42', '31'], chain: '46 61' });

  // Each row should break one rule. Seat 1's 43 would fit the 4, so only the turn is wrong;
  // `stuck` has nothing to draw, while `stock` still has tiles and so may not pass.
  test.each<[string, RoundState, number, RoundAction]>([
    ['not_your_turn', open, 1, { type: 'play', tile: tile('43') }],
    ['illegal_move', open, 0, { type: 'play', tile: tile('42'), end: 'R' }],
    ['illegal_move', open, 0, { type: 'play', tile: tile('66') }],
    ['illegal_move', fresh, 0, { type: 'play', tile: tile('42'), end: 'L' }],
    ['end_required', forked, 0, { type: 'play', tile: tile('41') }],
    ['cannot_draw', open, 0, { type: 'draw' }],
    ['cannot_draw', stuck, 0, { type: 'draw' }],
    ['cannot_pass', stock, 0, { type: 'pass' }],
    ['cannot_lead', open, 0, { type: 'lead' }],
    ['cannot_take', open, 2, { type: 'take' }],
    ['cannot_take', fresh, 1, { type: 'take' }],
    ['bad_action', open, 0, { type: 'dance' } as unknown as RoundAction],
  ])('is refused: %s', (error, round, seat, action) => {
    expect(applyAction(round, seat, action)).toEqual({ ok: false, error });
  });

  // In a placed tile `a` is the left half and `b` the right. With ends 4 and 1, playing 42 on the
  // left turns it to lie as 2-4: its 4 meets the line and 2 becomes the new left end.
  test.each([
    ['L', '42', '44 41', [2, 1], { a: 2, b: 4 }],
    ['R', '42', '14 44', [1, 2], { a: 4, b: 2 }],
    [undefined, '43', '44', [4, 3], { a: 4, b: 3 }], // both ends alike: on the right
  ] as const)('on end %s puts %s at %s', (end, played, chain, ends, lies) => {
    // The spare 66 keeps seat 0 from going out with this move. In the last row no hand fits the
    // ends 4 and 3, and the tile in the boneyard leaves seat 1 something to draw.
    const round = position({ hands: [`${played} 66`, '51', '52'], chain, boneyard: '00' });
    const next = play(round, 0, { type: 'play', tile: tile(played), end });
    expect(next.ends).toEqual(ends);
    expect(next.chain.at(end === 'L' ? 0 : -1)).toEqual({ t: tile(played), ...lies });
    expect(next.turn).toBe(1);
  });

  test('draws the last tile, keeps the turn and shows it to nobody else', () => {
    const next = play(stock, 0, { type: 'draw' });
    expect(next).toMatchObject({ turn: 0, hands: [tiles('42 31'), tiles('66'), tiles('21')] });
    // The history entry names the seat but not the tile, even for the player who drew it.
    expect(publicView(next, 0).history).toEqual([{ k: 'draw', seat: 0 }]);
    expect(publicView(next, 1).myHand).toEqual(tiles('66'));
  });

  test('hands the opening to the partner, who may also take it', () => {
    // Both ways the turn passes to seat 2 and the choice is used up. They differ in the starter:
    // it stays seat 0 after a lead and becomes seat 2 after a take.
    expect(play(fresh, 0, { type: 'lead' })).toMatchObject({ turn: 2, starter: 0, chooser: null });
    expect(play(fresh, 2, { type: 'take' })).toMatchObject({ turn: 2, starter: 2, chooser: null });
  });
});

describe('the end of a round', () => {
  // Seat 0 closes the table with 3-1: both ends are 1, and nobody holds another.
  test.each([
    ['the last tile', ['31', '20', '65', '66'], 'domino', 0, 25],
    ['the lightest hand', ['31 54', '20', '65', '66'], 'blocked', 1, 32],
    ['the nearer of two partners', ['31 40', '54', '22', '65'], 'blocked', 2, 24],
    ['nobody of two sides', ['31 40', '22', '65', '54'], 'blocked', null, 0],
  ])('is won by %s', (_, hands, type, winner, raw) => {
    // The raw score counts every hand but the winner's, the partner's included. In the second row
    // seat 1 wins with 2 pips and gets 9 + 11 + 12 = 32. In the third, seats 0 and 2 both hold 4,
    // and being partners they don't tie; in the fourth the equal hands belong to opposite sides,
    // so nobody wins.
    const round = position({ hands, chain: '12 23' });
    const { status, result } = play(round, 0, { type: 'play', tile: tile('31'), end: 'R' });
    const side = winner === null ? null : winner % 2;
    expect(status).toBe('over');
    expect(result).toMatchObject({ type, winner, side, tie: winner === null, raw });
  });

  // Pips are rounded to the nearest ten, with a 5 going down: 15 gives 10 and 16 gives 20.
  test.each([
    [4, 0],
    [5, 0],
    [6, 10],
    [15, 10],
    [16, 20],
  ])('%i pips score %i', (raw, points) => {
    expect(roundScore(raw)).toBe(points);
  });
});

describe('a session', () => {
  const won = (side: number, points: number): RoundResult => ({
    type: 'domino',
    winner: side,
    side,
    tie: false,
    raw: points,
    points,
    totals: [],
    hands: [],
  });
  const tie: RoundResult = { ...won(0, 0), winner: null, side: null, tie: true, type: 'blocked' };

  /** Each letter is a game won by side a or b, played from where the one before left off. */
  const playedOut = (games: string, start = newSession()): SessionState =>
    [...games].reduce((session, letter) => {
      // 500 points pass both the 250 and the 350 target, so every letter ends a game in one round.
      // The first call to sessionAdvance meets a game still in play and must leave it as it is.
      const side = letter === 'a' ? 0 : 1;
      return sessionOnRoundEnd(sessionAdvance(session), won(side, 500));
    }, start);

  test('counts rounds up to a game, and a tie changes nothing', () => {
    const opened = sessionOnRoundEnd(newSession(), tie);
    expect(opened).toMatchObject({ roundNo: 2, firstRound: true, nextStarter: null });
    const near = sessionOnRoundEnd(opened, won(1, 240));
    expect(near).toMatchObject({ phase: 'playing', firstRound: false, nextStarter: 1 });
    // A win worth nothing leaves the scores alone but still decides who starts next.
    expect(sessionOnRoundEnd(near, won(0, 0))).toMatchObject({ scores: [0, 240], nextStarter: 0 });
    // Reaching the target exactly is enough: 240 + 10 = 250.
    expect(sessionOnRoundEnd(near, won(1, 10))).toMatchObject({
      phase: 'gameOver',
      winnerSide: 1,
      gamesLog: [{ match: 1, game: 1, target: 250, scores: [0, 250], winnerSide: 1 }],
    });
  });

  // Two games win a match, and a match earns its side one ticket. After aabb each side has won a
  // match and holds a ticket, which calls the vote.
  test.each([
    ['a', { phase: 'gameOver', wins: [1, 0] }],
    ['ab', { phase: 'gameOver', wins: [1, 1] }],
    ['aba', { phase: 'matchOver', target: 350, matchWins: [1, 0], tickets: [1, 0] }],
    ['aaaa', { phase: 'matchOver', matchNo: 2, tickets: [2, 0] }],
    ['aabb', { phase: 'gigaVote', matchWins: [1, 1], tickets: [1, 1] }],
  ])('after the games %s', (games, state) => {
    expect(playedOut(games)).toMatchObject(state);
  });

  test('takes every game for a match when three play alone', () => {
    const alone = playedOut('ba', newSession({ mode: 'solo', seats: 3 }));
    expect(alone).toMatchObject({ phase: 'matchOver', matchNo: 2, matchWins: [1, 1, 0] });
    expect(alone.tickets).toEqual([0, 0, 0]);
  });

  const yes = (target: number): GigaVote => ({ choice: 'play', target });
  // The lowest target voted for counts, so 500 and 350 give 350, and a standoff costs each side a
  // ticket. One vote to end, or no votes at all, leaves the tickets untouched.
  test.each([
    [[yes(500), yes(500)], { phase: 'playing', isGiga: true, target: 500, tickets: [0, 0] }],
    [[yes(500), yes(350)], { phase: 'playing', isGiga: true, target: 350, matchNo: 2 }],
    [[yes(500), { choice: 'end' }], { phase: 'matchOver', isGiga: false, tickets: [1, 1] }],
    [[], { phase: 'matchOver', tickets: [1, 1] }],
  ] as [GigaVote[], object][])('votes %j on a standoff', (votes, state) => {
    expect(sessionGigaVote(playedOut('aabb'), votes)).toMatchObject(state);
  });

  test('counts a won standoff for itself', () => {
    const standoff = sessionGigaVote(playedOut('aabb'), [yes(350)]);
    const over = sessionOnRoundEnd(standoff, won(0, 350));
    expect(over).toMatchObject({ phase: 'gigaOver', gigaWins: [1, 0], matchWins: [1, 1] });
    expect(sessionAdvance(over)).toMatchObject({ matchNo: 3, isGiga: false, target: 250 });
  });

  test('names a pairing whatever the seats', () => {
    expect(ticketKey(['b', 'a'], ['d', 'c'])).toBe('a+b|c+d');
    expect(ticketKey(['c', 'd'], ['a', 'b'])).toBe('a+b|c+d');
  });
});
