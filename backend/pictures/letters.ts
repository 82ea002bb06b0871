/**
 * Letters as strokes in a box of 10 by 16. Crests and shirts carry them, and neither a picture in a page
 * nor the program that turns drawings into PNG has our typeface at hand.
 */
const STROKES: Readonly<Record<string, string>> = {
  A: 'M0 16V4L3.5 0H6.5L10 4V16M0 10H10',
  B: 'M0 0H7L9.5 2.5V5.5L7 8H0M7 8L10 10.8V13.2L7.2 16H0V0',
  C: 'M10 3.5L7 0H3L0 3.5V12.5L3 16H7L10 12.5',
  D: 'M0 0H6.5L10 3.5V12.5L6.5 16H0Z',
  E: 'M9.5 0H0V16H9.5M0 8H7.5',
  F: 'M9.5 0H0V16M0 8H7.5',
  G: 'M10 3.5L7 0H3L0 3.5V12.5L3 16H7L10 12.5V8.6H6',
  H: 'M0 0V16M10 0V16M0 8H10',
  I: 'M1 0V16',
  J: 'M9 0V12.5L6 16H3L0 12.8',
  K: 'M0 0V16M10 0L0 9.6M4 6L10 16',
  L: 'M0 0V16H9.5',
  M: 'M0 16V0L5 8L10 0V16',
  N: 'M0 16V0L10 16V0',
  O: 'M3 0H7L10 3.5V12.5L7 16H3L0 12.5V3.5Z',
  P: 'M0 16V0H7L10 3V6.4L7 9.4H0',
  Q: 'M3 0H7L10 3.5V12.5L7 16H3L0 12.5V3.5ZM6 11.4L10.6 16.6',
  R: 'M0 16V0H7L10 3V6.4L7 9.4H0M5.4 9.4L10 16',
  S: 'M10 3L7.4 0H2.6L0 2.8V5.2L2.6 7.8H7.4L10 10.6V13.2L7.4 16H2.6L0 13',
  T: 'M0 0H10M5 0V16',
  U: 'M0 0V12.5L3 16H7L10 12.5V0',
  V: 'M0 0L5 16L10 0',
  W: 'M0 0L2.4 16L5 5.5L7.6 16L10 0',
  X: 'M0 0L10 16M10 0L0 16',
  Y: 'M0 0L5 8.2V16M10 0L5 8.2',
  Z: 'M0 0H10L0 16H10',
  0: 'M3 0H7L10 3.5V12.5L7 16H3L0 12.5V3.5Z',
  1: 'M0 3.4L4 0V16',
  2: 'M0 3.2L2.8 0H7.2L10 3V5.8L0 16H10',
  3: 'M0 0H9.5L5 6.4H7L10 9.4V13L7.2 16H2.8L0 13.2',
  4: 'M7.6 16V0L0 11.2H10',
  5: 'M9.5 0H0V7H7L10 10V13L7 16H2.6L0 13.4',
  6: 'M9 1.6L7 0H3L0 3.5V12.5L3 16H7L10 13V9.8L7.4 7.2H0',
  7: 'M0 0H10L4 16',
  8: 'M3 0H7L9.5 2.4V5.4L7 7.8H3L0.5 5.4V2.4ZM3 7.8H7L10 10.6V13.2L7 16H3L0 13.2V10.6Z',
  9: 'M1 14.4L3 16H7L10 12.5V3.5L7 0H3L0 3V6.2L2.6 8.8H10',
};

const WIDTH = 10;
const NARROW: Readonly<Record<string, number>> = { I: 2, J: 9, 1: 5 };
const HEIGHT = 16;
const GAP = 4.4;
const STROKE = 3.1;

interface Lettering {
  /** Centre of the word. */
  x: number;
  y: number;
  height: number;
  color: string;
  /** Drawn around the letters, so that they stand out from any pattern. */
  outline?: string;
  /** The word is made smaller when it would be wider. */
  maxWidth?: number;
}

export const lettering = (word: string, look: Lettering): string => {
  const known = [...word.toUpperCase()].filter(letter => letter in STROKES);
  const places: number[] = [];
  let end = 0;
  for (const letter of known) {
    places.push(end);
    end += (NARROW[letter] ?? WIDTH) + GAP;
  }
  const width = end - GAP;
  const scale = Math.min(
    look.height / (HEIGHT + STROKE),
    (look.maxWidth ?? 1e3) / (width + STROKE),
  );
  const path = known
    .map((letter, place) => {
      const shift = `translate(${places[place]} 0)`;
      return `<path transform="${shift}" d="${STROKES[letter]}"/>`;
    })
    .join('');
  const draw = (color: string, stroke: number): string =>
    `<g fill="none" stroke="${color}" stroke-width="${stroke}" stroke-linejoin="round" stroke-linecap="square">${path}</g>`;
  return `<g transform="translate(${look.x} ${look.y}) scale(${scale}) translate(${-width / 2} ${-HEIGHT / 2})">${
    look.outline ? draw(look.outline, STROKE + 3.4) : ''
  }${draw(look.color, STROKE)}</g>`;
};
