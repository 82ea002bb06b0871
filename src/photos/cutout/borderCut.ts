import { clamp } from '../../domain/base/clamp';
import { type CutResult, featherAlpha, markFromBorder } from '../../effects/pictures/backdrop';

/** Removes whatever colour surrounds the player, in the bytes of a canvas. */
type Pixels = Uint8ClampedArray;

export type BackgroundClass = 'transparent' | 'white' | 'solid' | 'busy';

export const START_TOLERANCE = 48;
const CLEAR_ALPHA = 8;

const CORNER_INSET = 2;
const CORNER_CLEAR_ALPHA = 40;
const CORNER_DISTANCE = 40;
const WHITE_FROM = 225;

type Color = readonly [red: number, green: number, blue: number];

const distance = (data: Pixels, first: number, [red, green, blue]: Color): number =>
  Math.hypot(data[first]! - red, data[first + 1]! - green, data[first + 2]! - blue);

const result = (removed: number, total: number): CutResult => ({
  removed,
  total,
  share: total ? removed / total : 0,
});

/** The first byte of each pixel along the top and the sides. */
const borderPixels = (width: number, height: number): number[] => [
  ...Array.from({ length: width }, (_, x) => x * 4),
  ...Array.from({ length: Math.max(0, height - 1) }, (_, y) => [
    y * width * 4,
    (y * width + width - 1) * 4,
  ]).flat(),
];

const median = (values: readonly number[]): number =>
  Uint8Array.from(values).sort()[Math.floor(values.length / 2)]!;

/** The tolerance is how much a colour may differ from that of the border. */
export const removeBorderBackground = (
  data: Pixels,
  width: number,
  height: number,
  { tolerance = START_TOLERANCE, soften = true } = {},
): CutResult => {
  const total = width * height;
  const border = borderPixels(width, height).filter(first => data[first + 3]! >= CLEAR_ALPHA);
  if (!border.length) return result(0, total);
  const middle = (channel: number): number => median(border.map(first => data[first + channel]!));
  const color: Color = [middle(0), middle(1), middle(2)];
  const marks = markFromBorder(
    width,
    height,
    first => data[first + 3]! < CLEAR_ALPHA || distance(data, first, color) <= tolerance,
  );
  let removed = 0;
  for (let pixel = 0; pixel < total; pixel++) {
    if (!marks[pixel]) continue;
    data[pixel * 4 + 3] = 0;
    removed += 1;
  }
  if (soften && removed) featherAlpha(data, width, height);
  return result(removed, total);
};

/** Judged by four pixels near the corners. */
export const classifyBackground = (
  data: Pixels,
  width: number,
  height: number,
): BackgroundClass => {
  const columns = [CORNER_INSET, width - 1 - CORNER_INSET];
  const rows = [CORNER_INSET, height - 1 - CORNER_INSET];
  const corners = rows
    .flatMap(y => columns.map(x => (y * width + x) * 4))
    .filter(first => data[first + 3]! >= CORNER_CLEAR_ALPHA);
  const [first] = corners;
  if (first === undefined || corners.length === 1) return 'transparent';
  if (corners.length === 2) return 'busy';
  const color: Color = [data[first]!, data[first + 1]!, data[first + 2]!];
  if (corners.some(corner => distance(data, corner, color) > CORNER_DISTANCE)) return 'busy';
  const isWhite = corners.every(corner =>
    data.subarray(corner, corner + 3).every(value => value > WHITE_FROM),
  );
  return isWhite ? 'white' : 'solid';
};

/** Shares of a mask's 255: below the first, a pixel is removed; above the second, it is kept. */
const MASK_SLOPE = [0.12, 0.88] as const;

/** A mask has one byte for each pixel: 255 keeps it, 0 removes it. */
export const applyAlphaMask = (
  data: Pixels,
  mask: ArrayLike<number> | null | undefined,
  width: number,
  height: number,
): CutResult => {
  const total = width * height;
  if (!mask || mask.length < total) return result(0, total);
  const [none, all] = MASK_SLOPE;
  let removed = 0;
  for (let pixel = 0; pixel < total; pixel++) {
    const kept = clamp((mask[pixel]! / 255 - none) / (all - none), 0, 1);
    const alpha = pixel * 4 + 3;
    data[alpha] = Math.round(data[alpha]! * kept);
    if (kept < 0.5) removed += 1;
  }
  return result(removed, total);
};
