import type { Club } from '../football/clubs';
import type { Pattern } from '../football/clubs.data';
import { brightness, darker, lighter, mix, vividOf } from '../football/colors';
import { lettering } from './letters';
import { drawPattern } from './pattern';

const WIDTH = 120;
const HEIGHT = 136;

interface Shape {
  outline: string;
  /** Middle of the letters, and how wide they may be. */
  letters: readonly [y: number, width: number];
  /** The stars go here, or above the middle. */
  starsY: number;
}

const SHAPES: readonly Shape[] = [
  {
    outline: 'M60 5L113 20V70C113 101 89 120 60 131C31 120 7 101 7 70V20Z',
    letters: [68, 74],
    starsY: 27,
  },
  {
    outline: 'M60 6C79 17 96 18 112 15C119 66 106 113 60 131C14 113 1 66 8 15C24 18 41 17 60 6Z',
    letters: [68, 74],
    starsY: 30,
  },
  {
    outline: 'M60 10A57 57 0 1 1 59.9 10Z',
    letters: [68, 76],
    starsY: 26,
  },
  {
    outline: 'M18 8H102L113 22V84L60 131L7 84V22Z',
    letters: [64, 74],
    starsY: 25,
  },
  {
    outline: 'M10 12H110C113 62 108 104 60 131C12 104 7 62 10 12Z',
    letters: [66, 74],
    starsY: 28,
  },
];

/** Strong sides have won something. */
const STARS: readonly (readonly [strength: number, stars: number])[] = [
  [92, 3],
  [87, 2],
  [82, 1],
];

const star = (x: number, y: number, size: number): string => {
  const points = Array.from({ length: 10 }, (_, n) => {
    const reach = n % 2 ? size * 0.42 : size;
    const angle = (Math.PI * n) / 5;
    return `${(x + reach * Math.sin(angle)).toFixed(1)} ${(y - reach * Math.cos(angle)).toFixed(1)}`;
  });
  return `<path d="M${points.join('L')}Z"/>`;
};

const drawStars = (count: number, y: number): string => {
  const first = 60 - ((count - 1) * 15) / 2;
  const stars = Array.from({ length: count }, (_, n) => star(first + n * 15, y, 7)).join('');
  return `<g fill="#ffd75e" stroke="rgba(6,10,26,.65)" stroke-width="1.6" paint-order="stroke">${stars}</g>`;
};

/** A ribbon would hide the others. */
const RIBBON_PATTERNS: readonly Pattern[] = ['stripes', 'hoops', 'tricolour'];

/** A ribbon or a disc carries the letters, whichever suits the pattern below it. */
const plate = (club: Club, [y, width]: Shape['letters'], dark: string): string => {
  const rim = lighter(vividOf(club.colors), 0.55);
  const word = (height: number, maxWidth: number): string =>
    lettering(club.tla, { x: 60, y, height, color: '#fff', maxWidth });
  if (!RIBBON_PATTERNS.includes(club.pattern)) {
    return `<circle cx="60" cy="${y}" r="33" fill="${dark}" stroke="${rim}" stroke-width="2.4"/><circle cx="60" cy="${y}" r="28.6" fill="none" stroke="#fff" stroke-opacity=".22" stroke-width="1.2"/>${word(27, 52)}`;
  }
  const half = width / 2 + 24;
  return `<path d="M${60 - half} ${y - 19}H${60 + half}V${y + 19}H${60 - half}Z" fill="${dark}"/><path d="M${60 - half} ${y - 19}H${60 + half}M${60 - half} ${y + 19}H${60 + half}" stroke="${rim}" stroke-width="2.4"/>${word(30, 66)}`;
};

/** A club's badge. It is invented like the players, but wears the club's own colours. */
export const drawCrest = (club: Club): string => {
  const shape = SHAPES[club.id % SHAPES.length]!;
  const main = vividOf(club.colors);
  const dark = mix(darker(main, 0.78), '#0a1128', 0.45);
  const stars = STARS.find(([strength]) => club.strength >= strength)?.[1] ?? 0;
  // A pale crest needs a coloured edge on a light page, and a dark one a white edge on a dark page.
  const rim = brightness(club.colors[0]) > 0.8 && brightness(main) > 0.25 ? main : '#ffffff';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs><clipPath id="c"><path d="${shape.outline}"/></clipPath><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".3"/><stop offset=".45" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".34"/></linearGradient></defs><g clip-path="url(#c)">${drawPattern(club.pattern, club.colors, { width: WIDTH, height: HEIGHT })}<path d="M0 0H${WIDTH}V${HEIGHT}H0Z" fill="url(#g)"/>${plate(club, shape.letters, dark)}</g>${stars ? drawStars(stars, shape.starsY) : ''}<path d="${shape.outline}" fill="none" stroke="${dark}" stroke-width="8"/><path d="${shape.outline}" fill="none" stroke="${rim}" stroke-width="3.4"/></svg>`;
};

/** The crest as a part of another drawing; `id` keeps its definitions apart from all others there. */
export const placeCrest = (
  club: Club,
  id: string,
  { x, y, height }: { x: number; y: number; height: number },
): string =>
  drawCrest(club)
    .replace(
      '<svg ',
      `<svg x="${x}" y="${y}" width="${(height * WIDTH) / HEIGHT}" height="${height}" `,
    )
    .replace(/id="([cg])"/g, `id="${id}-$1"`)
    .replace(/url\(#([cg])\)/g, `url(#${id}-$1)`);
