/** The dark that pictures of a match are drawn on. */
export const NIGHT = '#060b1c';

/** Red, green and blue, from 0 to 255. */
export const channels = (hex: string): number[] =>
  [1, 3, 5].map(place => Number.parseInt(hex.slice(place, place + 2), 16));

const toHex = (values: readonly number[]): string =>
  `#${values.map(value => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

/** From one colour (0) to another (1). */
export const mix = (from: string, to: string, share: number): string => {
  const target = channels(to);
  return toHex(channels(from).map((value, place) => value + (target[place]! - value) * share));
};

export const darker = (color: string, share: number): string => mix(color, '#05070f', share);
export const lighter = (color: string, share: number): string => mix(color, '#ffffff', share);

/** 0 for black, 1 for white. */
export const brightness = (color: string): number => {
  const [red = 0, green = 0, blue = 0] = channels(color);
  return (0.299 * red + 0.587 * green + 0.114 * blue) / 255;
};

/** The club's colour that shows best on a dark ground. */
export const vividOf = ([first, second]: readonly [string, string, ...string[]]): string => {
  const isPale = brightness(first) > 0.88 || brightness(first) < 0.16;
  return isPale && brightness(second) > 0.12 && brightness(second) < 0.9 ? second : first;
};
