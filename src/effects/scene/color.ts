import { clamp01 } from './timeline';

/** Red, green and blue, whole numbers 0 to 255. */
export type Rgb = readonly [number, number, number];

/** What a half of the card turns into; it follows from the side's colour. */
const MATERIALS = ['ice', 'fire', 'gold', 'plasma'] as const;
export type Material = (typeof MATERIALS)[number];

/** One half of the scene. */
export interface SceneSide {
  readonly color: Rgb;
  readonly material: Material;
}

export const WHITE: Rgb = [255, 255, 255];
const FALLBACK: Rgb = [77, 124, 255];

const readHex = (text: string): Rgb | null => {
  const digits = /^#([0-9a-f]{3}|[0-9a-f]{6})$/i.exec(text.trim())?.[1];
  if (!digits) return null;
  const long = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const value = Number.parseInt(long, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

let reader: CanvasRenderingContext2D | null | undefined;

/** Lets the browser read the colour: paints one pixel and looks at it. */
const readByPainting = (text: string): Rgb | null => {
  reader ??= Object.assign(document.createElement('canvas'), { width: 1, height: 1 }).getContext(
    '2d',
    { willReadFrequently: true },
  );
  if (!reader) return null;
  reader.fillStyle = '#000';
  reader.fillStyle = text;
  reader.fillRect(0, 0, 1, 1);
  const [red = 0, green = 0, blue = 0] = reader.getImageData(0, 0, 1, 1).data;
  return [red, green, blue];
};

export const parseColor = (text: string, fallback: Rgb = FALLBACK): Rgb => {
  try {
    return readHex(text) ?? readByPainting(text) ?? fallback;
  } catch {
    return fallback;
  }
};

/** Hue 0 to 360, saturation and lightness 0 to 1. */
export const rgbToHsl = (color: Rgb): [number, number, number] => {
  const [red, green, blue] = color.map(channel => channel / 255) as [number, number, number];
  const max = Math.max(red, green, blue);
  const min = Math.min(red, green, blue);
  const lightness = (max + min) / 2;
  const spread = max - min;
  if (spread === 0) return [0, 0, lightness];
  const saturation = spread / (1 - Math.abs(2 * lightness - 1));
  const sixth =
    max === red
      ? ((green - blue) / spread + 6) % 6
      : max === green
        ? (blue - red) / spread + 2
        : (red - green) / spread + 4;
  return [sixth * 60, saturation, lightness];
};

export const materialOf = (color: Rgb): Material => {
  const [hue, saturation, lightness] = rgbToHsl(color);
  if (saturation < 0.2) return lightness > 0.5 ? 'ice' : 'plasma';
  if (hue < 42 || hue >= 335) return 'fire';
  if (hue < 72) return 'gold';
  return hue >= 160 && hue < 265 ? 'ice' : 'plasma';
};

export const mixColor = (a: Rgb, b: Rgb, t: number): Rgb => [
  Math.round(a[0] + (b[0] - a[0]) * t),
  Math.round(a[1] + (b[1] - a[1]) * t),
  Math.round(a[2] + (b[2] - a[2]) * t),
];

export const lighten = (color: Rgb, t: number): Rgb => mixColor(color, WHITE, t);

export const rgbaText = ([red, green, blue]: Rgb, alpha = 1): string =>
  `rgba(${red},${green},${blue},${Math.round(clamp01(alpha) * 1000) / 1000})`;

/** One line of light along the edge of a half; blur and width in px at scale 1. */
type EdgeStroke = readonly [width: number, color: Rgb, blur: number, opacity: number];

/** The glow along the torn edge, from the widest line to the narrowest. */
export const edgeStrokes = (material: Material, color: Rgb): EdgeStroke[] => {
  switch (material) {
    case 'fire':
      return [
        [10, [18, 8, 5], 0, 0.9],
        [26, [255, 70, 10], 7, 0.55],
        [11, [255, 150, 40], 2.2, 0.95],
        [3.4, [255, 244, 190], 0.4, 1],
      ];
    case 'ice':
      return [
        [28, color, 7, 0.5],
        [12, lighten(color, 0.55), 2.4, 0.8],
        [4, [238, 252, 255], 0.5, 1],
      ];
    case 'gold':
      return [
        [26, [255, 190, 50], 7, 0.5],
        [11, [255, 214, 90], 2.2, 0.95],
        [3.4, [255, 249, 214], 0.4, 1],
      ];
    case 'plasma':
      return [
        [28, color, 7, 0.55],
        [11, lighten(color, 0.55), 2.2, 0.9],
        [3.6, WHITE, 0.4, 1],
      ];
  }
};
