/*
 * Supplies the parts of a drawn head as SVG: the outlines are bare path data, while hair and
 * beards come as finished markup in the colour that is passed in. All parts share one coordinate
 * space, so a head outline that is moved or widened no longer meets the hairlines and beards drawn
 * for it. Hair may come in two layers, one for behind the head and one for over it. Nothing is
 * stored between calls.
 */
import { darker, lighter } from '../football/colors';

/** Outlines of heads, drawn around the point 120, 100, ears at 71 and 169. */
export const FACES = [
  'M72 92C70 56 92 40 120 40C148 40 170 56 168 92C168 130 146 164 120 164C94 164 72 130 72 92Z',
  'M72 92C70 56 92 40 120 40C148 40 170 56 168 92C168 124 158 150 140 160C128 166 112 166 100 160C82 150 72 124 72 92Z',
  'M73 92C71 56 92 40 120 40C148 40 169 56 167 92C167 128 152 156 134 164C126 168 114 168 106 164C88 156 73 128 73 92Z',
] as const;

/**
 * Markup for one haircut; whoever draws it has to paint `behind` before the head and `over` after
 * it.
 */
interface HairStyle {
  /** The lightest and the darkest skin that it is seen with. */
  tones: readonly [number, number];
  over: string;
  /** Hair that falls behind the neck. */
  behind?: string;
}

/**
 * Overlapping circles make the curls. Later ones cover earlier ones: the first eight follow the
 * head from left to right, and the last three fill the gap towards the forehead. Even places are
 * slightly lighter, so that neighbours stay apart.
 */
const curls = (color: string): string => {
  // Each is x, y and radius.
  const tops = [
    [76, 74, 11],
    [82, 58, 13],
    [96, 46, 14],
    [114, 40, 15],
    [132, 42, 14],
    [148, 50, 14],
    [160, 62, 12],
    [165, 77, 10],
    [104, 56, 12],
    [124, 54, 13],
    [142, 60, 11],
  ];
  return tops
    .map(
      ([x, y, r], n) =>
        `<circle cx="${x}" cy="${y}" r="${r}" fill="${n % 2 ? color : lighter(color, 0.045)}"/>`,
    )
    .join('');
};

/**
 * Builds the markup of all styles on each call, because the colour is written into it.
 */
export const hairStyles = (color: string): readonly HairStyle[] => {
  const light = lighter(color, 0.14);
  const deep = darker(color, 0.3);
  // A highlight is an open line, so without fill="none" the browser would close and fill it.
  const shine = (path: string): string =>
    `<path d="${path}" fill="none" stroke="${light}" stroke-width="3" stroke-linecap="round" opacity=".7"/>`;
  // Buzz cut and curls span 0 to 6, so each tone in that range has at least two styles. Tone 5 has
  // five: these two, the low fade, the round crown and the tied back hair.
  return [
    // Short on the sides, swept up at the front
    {
      tones: [0, 4],
      over: `<path d="M70 96C66 74 68 60 76 50L84 66C80 76 78 86 77 97ZM170 96C174 74 172 60 164 50L156 66C160 76 162 86 163 97Z" fill="${deep}" opacity=".85"/><path d="M74 70C70 44 92 24 124 26C154 24 174 46 166 70C156 60 148 58 134 60C112 64 92 60 82 64C78 66 76 68 74 70Z" fill="${color}"/>${shine('M92 44C104 36 126 34 144 40')}`,
    },
    // Side parting
    {
      tones: [0, 4],
      over: `<path d="M70 98C62 54 84 28 122 28C160 28 178 56 170 98L163 92C164 76 158 66 148 62C126 64 108 60 98 50C92 62 80 68 77 92Z" fill="${color}"/>${shine('M104 42C118 36 138 38 150 48')}`,
    },
    // Buzz cut
    {
      tones: [0, 6],
      over: `<path d="M72 88C68 54 90 36 120 36C150 36 172 54 168 88C164 72 154 60 138 58C126 56 114 56 102 58C86 60 76 72 72 88Z" fill="${color}" opacity=".82"/>`,
    },
    // Low fade with a sharp line
    {
      tones: [3, 6],
      over: `<path d="M71 92C68 72 70 58 78 48L84 70C80 78 78 86 77 94ZM169 92C172 72 170 58 162 48L156 70C160 78 162 86 163 94Z" fill="${color}" opacity=".55"/><path d="M76 74C72 48 92 30 120 30C148 30 168 48 164 74L160 64C148 60 134 59 120 59C106 59 92 60 80 64Z" fill="${color}"/>`,
    },
    // Curls
    { tones: [0, 6], over: curls(color) },
    // A round crown of hair
    {
      tones: [4, 6],
      over: `<path d="M71 90C52 78 58 20 120 18C182 20 188 78 169 90C168 74 156 62 120 60C84 62 72 74 71 90Z" fill="${color}"/><path d="M82 34C96 24 110 22 122 22" fill="none" stroke="${light}" stroke-width="4" stroke-linecap="round" opacity=".5"/>`,
    },
    // Tied back
    {
      tones: [0, 5],
      behind: `<circle cx="120" cy="26" r="15" fill="${deep}"/>`,
      over: `<path d="M71 94C64 54 88 32 120 32C152 32 176 54 169 94C166 74 152 54 120 54C88 54 74 74 71 94Z" fill="${color}"/>${shine('M96 44L106 36M120 42V34M144 44L134 36')}`,
    },
    // Long, to the shoulders
    {
      tones: [1, 3],
      behind: `<path d="M64 96C56 40 90 24 120 24C150 24 184 40 176 96C178 130 184 170 174 204H66C56 170 62 130 64 96Z" fill="${deep}"/>`,
      over: `<path d="M68 112C60 56 84 28 118 28C156 28 180 56 172 112C168 86 156 66 126 56C108 70 78 74 68 112Z" fill="${color}"/>${shine('M98 44C92 54 84 64 78 78')}`,
    },
    // Forward fringe
    {
      tones: [0, 3],
      over: `<path d="M70 96C62 50 86 26 122 28C160 28 178 54 170 96L164 84L156 72L146 80L136 68L124 80L112 68L100 80L92 70L80 82Z" fill="${color}"/>${shine('M96 42C110 34 132 36 148 46')}`,
    },
  ];
};

/** Drawn inside the face; most are clean-shaven or nearly so. */
export const beards = (color: string): readonly string[] => {
  // The second outline is the mouth, and evenodd leaves it open. The sides run straight down to
  // 172, below the chin and wider than the jaw, so the beard must be clipped to the face.
  const full = (opacity: number): string =>
    `<path d="M70 112C80 120 86 128 96 132C104 126 136 126 144 132C154 128 160 120 170 112V172H70ZM106 137C112 134 128 134 134 137C132 147 108 147 106 137Z" fill="${color}" fill-rule="evenodd" opacity="${opacity}"/>`;
  // The same full shape serves as stubble at 0.16 and 0.26 and as a thick beard at 0.82.
  return [
    '',
    '',
    '',
    full(0.16),
    full(0.26),
    full(0.82),
    `<path d="M104 134C112 128 128 128 136 134C136 150 132 160 120 162C108 160 104 150 104 134ZM108 137C114 134 126 134 132 137C130 146 110 146 108 137Z" fill="${color}" fill-rule="evenodd" opacity=".75"/>`,
  ];
};
