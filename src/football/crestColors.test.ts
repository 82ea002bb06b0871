import { expect, test } from 'vitest';
import { type CrestColors, twoColors } from './crestColors';
import { crestColors } from './crestPixels';

const RED = [200, 16, 46];
const WHITE = [255, 255, 255];
const BLACK = [36, 31, 32];
const CLARET = [122, 38, 58];
const SKY = [27, 177, 231];
const GREY = [120, 120, 124];

/** Areas of one colour each, on clear ground. */
const crest = (...areas: [color: number[], pixels: number][]): number[] => [
  ...Array.from({ length: 100 }, () => [0, 255, 0, 0]).flat(),
  ...areas.flatMap(([color, pixels]) =>
    Array.from({ length: pixels }, () => [...color, 255]).flat(),
  ),
];

const channelsOf = (color: string): number[] =>
  [1, 3, 5].map(place => Number.parseInt(color.slice(place, place + 2), 16));

/** The nearest of the colours above. */
const nameOf = (color: string): string => {
  const names = { RED, WHITE, BLACK, CLARET, SKY, GREY };
  const away = (other: number[]): number =>
    Math.hypot(...channelsOf(color).map((channel, place) => channel - other[place]!));
  return Object.entries(names).sort(([, one], [, other]) => away(one) - away(other))[0]![0];
};

test.each([
  ['RED, WHITE', crest([WHITE, 500], [RED, 300], [BLACK, 200])],
  ['CLARET, SKY', crest([CLARET, 400], [SKY, 300], [WHITE, 200])],
  ['WHITE, GREY', crest([WHITE, 900])],
  ['BLACK, GREY', crest([BLACK, 900])],
  ['WHITE, BLACK', crest([BLACK, 600], [WHITE, 500])],
  ['', crest()],
])('the colours of a crest: %s', (names, pixels) => {
  expect((crestColors(pixels) ?? []).map(nameOf).join(', ')).toBe(names);
});

test('white and black are worn so that they can be seen on a page of the same colour', () => {
  expect(channelsOf(crestColors(crest([WHITE, 900]))![0])[0]).toBeLessThan(220);
  expect(channelsOf(crestColors(crest([BLACK, 900]))![0])[0]).toBeGreaterThan(50);
});

test.each<[home: CrestColors, away: CrestColors, worn: [string, string]]>([
  [
    ['#c8102e', '#00b2a9'],
    ['#034694', '#ffffff'],
    ['#c8102e', '#034694'],
  ],
  // Alike: the guest comes in the second colour.
  [
    ['#c8102e', '#00b2a9'],
    ['#da291c', '#fbe122'],
    ['#c8102e', '#fbe122'],
  ],
  // Nothing but red on both sides: the guest's is another shade.
  [
    ['#c8102e', '#c8102e'],
    ['#c8102e', '#d01030'],
    ['#c8102e', '#ff797b'],
  ],
])('%s at home to %s', (home, away, worn) => {
  expect(Object.values(twoColors(home, away))).toEqual(worn);
});
