/*
 * Checks where the line of played tiles lies and how big it is drawn. Small chains are compared
 * with exact numbers, while whole games played by playGame are searched for tiles that overlap or
 * come apart. Lengths are in units, with a tile 2 long and 1 wide, until the last tests turn to
 * pixels.
 */
import { describe, expect, test } from 'vitest';
import { capFor, DominoLayout, layout, openerIndex, type TilePlacement } from './layout';
import { playGame } from './selfPlay';
import { isDouble } from './tiles';

const plain = (count: number) => Array.from({ length: count }, () => ({ a: 0, b: 1, dbl: false }));

// The box takes in the next places too: a plain tile reaches from -1 to 1, and a tile beyond each
// end stretches that to 3.
test.each([
  ['nothing', [], { x0: -1, x1: 1, y0: -0.5, y1: 0.5 }, undefined],
  ['a plain tile', plain(1), { x0: -3, x1: 3, y0: -0.5, y1: 0.5 }, 2],
  ['a double', [{ a: 4, b: 4, dbl: true }], { x0: -2.5, x1: 2.5, y0: -1, y1: 1 }, 1.5],
])('%s has its box and its next places', (_, chain, box, next) => {
  const laid = layout(chain, 0, 5);
  expect(laid.box).toEqual(box);
  expect(laid.nextR?.x).toBe(next);
  expect(laid.nextL?.x).toBe(next && -next);
});

test('a full line winds down on the right and up on the left', () => {
  // At half-width 5 the right arm holds two tiles after the opener before it turns. The turning
  // tile hangs from row 0 with its centre at 0.5 and ends at 1.5, where the row centred on 2
  // begins.
  const { tiles } = layout(plain(28), 14, 5);
  const rows = (from: number, to: number) => [
    ...new Set(tiles.slice(from, to).map(tile => tile.y)),
  ];
  expect(rows(14, 28)).toEqual([0, 0.5, 2, 2.5, 4]);
  expect(rows(0, 15).reverse()).toEqual([0, -0.5, -2, -2.5, -4]);
});

/** The middle of a tile's first or second half. */
const half = ({ x, y, rot }: TilePlacement, which: 'a' | 'b') => {
  const way = (rot * Math.PI) / 180;
  const sign = which === 'a' ? -0.5 : 0.5;
  return [x + sign * Math.cos(way), y + sign * Math.sin(way)] as const;
};
const distance = ([x, y]: readonly [number, number], [u, v]: readonly [number, number]) =>
  Math.hypot(x - u, y - v);

/**
 * Tiles that merely touch don't count; the small allowance absorbs rounding.
 */
const covers = (tile: TilePlacement, other: TilePlacement): boolean =>
  Math.abs(tile.x - other.x) < (tile.w + other.w) / 2 - 1e-6 &&
  Math.abs(tile.y - other.y) < (tile.h + other.h) / 2 - 1e-6;

test('whatever is played, no tile covers another and each meets its neighbour', () => {
  let pairs = 0;
  for (let seed = 0; seed < 40; seed++) {
    playGame({ mode: 'solo', seats: 2 + (seed % 3) }, seed, ({ phase, round }) => {
      if (phase !== 'roundEnd') return;
      const chain = round!.chain.map(({ t, a, b }) => ({ a, b, dbl: isDouble(t) }));
      for (const cap of [3, 4, 5, 8]) {
        const { tiles } = layout(chain, openerIndex(round!.history), cap);
        const fault = tiles.findIndex((tile, place) => {
          const next = tiles[place + 1];
          // Facing halves are 1 apart end to end and about 1.12 at a crosswise double, so 1.6
          // leaves room for a nudged one.
          const torn = next && distance(half(tile, 'b'), half(next, 'a')) > 1.6;
          return torn || tiles.slice(place + 1).some(other => covers(tile, other));
        });
        if (fault >= 0) throw new Error(`seed ${seed}, half-width ${cap}, tile ${fault}`);
        pairs += tiles.length;
      }
    });
  }
  // Without this the test would also pass if no round ever reached its end.
  expect(pairs).toBeGreaterThan(10_000);
});

describe('the size', () => {
  test('is chosen once for boards that are nearly alike', () => {
    expect(capFor(304, 420)).toBe(capFor(307, 420));
    expect(capFor(1200, 300)).toBeGreaterThan(capFor(300, 1200));
  });

  // One tile needs 6 by 1 units, or 7 by 2 with the margin. That gives 100 pixels on the first
  // board, cut to 52, and 224 / 7 = 32 on the second; the third is raised to the least, 16.
  test.each([
    [1, 700, 200, 52],
    [1, 224, 100, 32],
    [28, 60, 60, 16],
  ])('of %i tiles on %i by %i pixels is %i a unit', (count, width, height, unit) => {
    expect(DominoLayout.fit(plain(count), 0, width, height).u).toBe(unit);
  });
});
