import { clamp } from '../domain/base/clamp';
import type { CrestColors } from './crestColors';
import { aside, distance, fromHex, type Lab, toHex, toLab, withLightness } from './oklab';

/** Pixels of like colours, whatever their place. */
interface Area {
  lab: Lab;
  /** What its colour is the mean of. */
  sum: Lab;
  weight: number;
  /** How much it says about the club. */
  worth: number;
}

const OPAQUE = 200;
/** Shades of one colour differ by less; two colours of a club by more. */
const SAME_AREA = 0.1;
const OTHER_COLOR = 0.14;
/** Beyond these a colour is lost on a dark or a light page. */
const DARKEST = 0.34;
const LIGHTEST = 0.87;

const strengthOf = ([, a, b]: Lab): number => Math.hypot(a, b);

const wearable = (color: Lab): string =>
  toHex(withLightness(color, lightness => clamp(lightness, DARKEST, LIGHTEST)));

/**
 * White grounds, black outlines and grey letters are on every crest: they say little about the club. Of two
 * equal areas the deeper one is its colour.
 */
const worthOf = (lab: Lab, pixels: number): number => {
  const strength = Math.min(1, strengthOf(lab) / 0.12);
  return pixels * (0.1 + strength ** 2) * (lab[0] < 0.33 ? 0.3 : 2 - lab[0]);
};

/** Shadows, highlights and soft edges blend a colour with grey, so its strongest shades count most. */
const grow = ({ sum, weight, worth }: Omit<Area, 'lab'>, lab: Lab, pixels: number): Area => {
  const share = pixels * (0.001 + strengthOf(lab) ** 2);
  const total = weight + share;
  const grown = [0, 1, 2].map(place => sum[place]! + lab[place]! * share) as unknown as Lab;
  return {
    lab: grown.map(each => each / total) as unknown as Lab,
    sum: grown,
    weight: total,
    worth: worth + worthOf(lab, pixels),
  };
};

const NOTHING = { sum: [0, 0, 0], weight: 0, worth: 0 } as const;

/** The areas of a picture, the most telling first. */
const areasOf = (pixels: ArrayLike<number>): Area[] => {
  const shades = new Map<number, number>();
  for (let at = 0; at + 3 < pixels.length; at += 4) {
    if (pixels[at + 3]! < OPAQUE) continue;
    // Five bits of each channel: finer steps can't be seen.
    const key = ((pixels[at]! >> 3) << 10) | ((pixels[at + 1]! >> 3) << 5) | (pixels[at + 2]! >> 3);
    shades.set(key, (shades.get(key) ?? 0) + 1);
  }
  const labs = [...shades].map(([key, count]) => {
    const lab = toLab([key >> 10, (key >> 5) & 31, key & 31].map(step => (step * 255) / 31));
    return { lab, count, worth: worthOf(lab, count) };
  });
  const areas: Area[] = [];
  for (const { lab, count } of labs.sort((a, b) => b.worth - a.worth)) {
    const near = areas.findIndex(area => distance(area.lab, lab) < SAME_AREA);
    if (near < 0) areas.push(grow(NOTHING, lab, count));
    else areas[near] = grow(areas[near]!, lab, count);
  }
  return areas.sort((a, b) => b.worth - a.worth);
};

/** The colours of a picture's pixels (red, green, blue, alpha), or null where there is nothing to see. */
export const crestColors = (pixels: ArrayLike<number>): CrestColors | null => {
  const areas = areasOf(pixels);
  const [first] = areas;
  if (!first) return null;
  const main = fromHex(wearable(first.lab));
  const second = areas.find(({ lab }) => distance(lab, first.lab) >= OTHER_COLOR);
  return [toHex(main), second ? wearable(second.lab) : toHex(aside(main))];
};
