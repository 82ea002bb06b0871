import { clamp } from '../domain/base/clamp';

/** Colours by how they look: equal steps are equally far apart for the eye. */

/** Lightness 0 to 1, then green to red and blue to yellow. */
export type Lab = readonly [lightness: number, a: number, b: number];

/** How far a colour moves when a club has no other one to offer. */
const STEP = 0.26;

const toLinear = (channel: number): number => {
  const part = channel / 255;
  return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
};
const fromLinear = (light: number): number => {
  const part = light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055;
  return Math.round(255 * clamp(part, 0, 1));
};

/** OKLab, by its published matrices. */
export const toLab = (rgb: readonly number[]): Lab => {
  const [r, g, b] = rgb.map(toLinear) as [number, number, number];
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
};

export const toHex = ([lightness, a, b]: Lab): string => {
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  const channels = [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
  return `#${channels.map(each => fromLinear(each).toString(16).padStart(2, '0')).join('')}`;
};

export const fromHex = (color: string): Lab =>
  toLab([1, 3, 5].map(place => Number.parseInt(color.slice(place, place + 2), 16)));

/** Light and shade count less: a crest is drawn with both. */
export const distance = (one: Lab, other: Lab): number =>
  Math.hypot((one[0] - other[0]) * 0.4, one[1] - other[1], one[2] - other[2]);

export const withLightness = (
  [lightness, a, b]: Lab,
  change: (lightness: number) => number,
): Lab => [change(lightness), a, b];

/** The same colour, clearly lighter or darker. */
export const aside = (color: Lab): Lab =>
  withLightness(color, lightness => lightness + (lightness > 0.6 ? -STEP : STEP));
