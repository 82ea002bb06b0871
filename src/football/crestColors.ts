/** The two colours of a crest, "#rrggbb": the one its club is known by, and the one beside it. */
export type CrestColors = readonly [main: string, second: string];

/** Lightness 0 to 1, then green to red and blue to yellow: equal steps look equally far apart. */
type Lab = readonly [lightness: number, a: number, b: number];
type Rgb = readonly number[];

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
/** Two clubs that are closer than this look alike on one card. */
const ALIKE = 0.13;
/** Beyond these a colour is lost on a dark or a light page. */
const DARKEST = 0.34;
const LIGHTEST = 0.87;
/** How far a colour moves when a club has no other one to offer. */
const STEP = 0.26;

const toLinear = (channel: number): number => {
  const part = channel / 255;
  return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
};
const fromLinear = (light: number): number => {
  const part = light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055;
  return Math.round(255 * Math.min(1, Math.max(0, part)));
};

/** OKLab, by its published matrices. */
const toLab = (rgb: Rgb): Lab => {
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

const toHex = ([lightness, a, b]: Lab): string => {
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

const fromHex = (color: string): Lab =>
  toLab([1, 3, 5].map(place => Number.parseInt(color.slice(place, place + 2), 16)));

const strengthOf = ([, a, b]: Lab): number => Math.hypot(a, b);

/** Light and shade count less: a crest is drawn with both. */
const distance = (one: Lab, other: Lab): number =>
  Math.hypot((one[0] - other[0]) * 0.4, one[1] - other[1], one[2] - other[2]);

const withLightness = ([lightness, a, b]: Lab, change: (lightness: number) => number): Lab => [
  change(lightness),
  a,
  b,
];

const wearable = (color: Lab): string =>
  toHex(withLightness(color, lightness => Math.min(LIGHTEST, Math.max(DARKEST, lightness))));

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

/** The same colour, clearly lighter or darker. */
const aside = (color: Lab): Lab =>
  withLightness(color, lightness => lightness + (lightness > 0.6 ? -STEP : STEP));

/**
 * What two clubs wear side by side. The home side keeps its colour; a guest who looks like it comes in
 * the second one, as on the pitch.
 */
export const twoColors = (
  homeCrest: CrestColors,
  awayCrest: CrestColors,
): { home: string; away: string } => {
  const home = homeCrest[0];
  const ground = fromHex(home);
  const away = awayCrest.find(color => distance(fromHex(color), ground) >= ALIKE);
  return { home, away: away ?? toHex(aside(fromHex(awayCrest[0]))) };
};
