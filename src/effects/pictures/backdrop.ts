/**
 * Player pictures often stand on a white studio backdrop, which looks pasted on a dark card. These passes
 * clear it, on the bytes of a canvas: red, green, blue and alpha of each pixel, row after row.
 */
type Pixels = Uint8ClampedArray;

export interface CutResult {
  /** Pixels made transparent, out of `total`. */
  removed: number;
  total: number;
  share: number;
}

/** Each colour of a backdrop pixel is at least this bright. */
const BRIGHT = 236;
/** How far the three colours of a white may lie apart. */
const GREY_SPREAD = 18;
const CLEAR_ALPHA = 8;
/** Beside the backdrop, what is brighter than this is part of its edge and fades. */
const FRINGE_FROM = 190;
const FRINGE_LEAST = 0.15;
/** Less than the first: there was no backdrop. More than the second: the player is gone with it. */
const USABLE_SHARE = [0.08, 0.85] as const;

/** `index` is the pixel's first byte. */
export const isBackdropPixel = (data: Pixels, index: number, threshold = BRIGHT): boolean => {
  if (data[index + 3]! < CLEAR_ALPHA) return true;
  const red = data[index]!;
  const green = data[index + 1]!;
  const blue = data[index + 2]!;
  const least = Math.min(red, green, blue);
  return least >= threshold && Math.max(red, green, blue) - least <= GREY_SPREAD;
};

export const cutoutUsable = ({ share }: CutResult): boolean =>
  share > USABLE_SHARE[0] && share < USABLE_SHARE[1];

/**
 * Marks all background that is connected to the top or the sides. The floor under a standing player
 * stays: the bottom row starts nothing. `isBackground` is asked for the pixel's first byte.
 */
export const markFromBorder = (
  width: number,
  height: number,
  isBackground: (index: number) => boolean,
): Uint8Array => {
  const marks = new Uint8Array(width * height);
  const open: number[] = [];
  const visit = (x: number, y: number): void => {
    const pixel = y * width + x;
    const isOutside = x < 0 || y < 0 || x >= width || y >= height;
    if (isOutside || marks[pixel] || !isBackground(pixel * 4)) return;
    marks[pixel] = 1;
    open.push(pixel);
  };
  for (let x = 0; x < width; x++) visit(x, 0);
  for (let y = 0; y < height - 1; y++) {
    visit(0, y);
    visit(width - 1, y);
  }
  for (let pixel = open.pop(); pixel !== undefined; pixel = open.pop()) {
    const x = pixel % width;
    const y = (pixel - x) / width;
    visit(x + 1, y);
    visit(x - 1, y);
    visit(x, y + 1);
    visit(x, y - 1);
  }
  return marks;
};

/** Makes the backdrop transparent and its bright fringe partly so. */
export const clearBackground = (
  data: Pixels,
  width: number,
  height: number,
  { threshold = BRIGHT } = {},
): CutResult => {
  const marks = markFromBorder(width, height, index => isBackdropPixel(data, index, threshold));
  let removed = 0;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const pixel = y * width + x;
      const first = pixel * 4;
      if (marks[pixel]) {
        data[first + 3] = 0;
        removed += 1;
        continue;
      }
      const isFringe =
        (x > 0 && marks[pixel - 1]) ||
        (x < width - 1 && marks[pixel + 1]) ||
        (y > 0 && marks[pixel - width]) ||
        (y < height - 1 && marks[pixel + width]);
      if (!isFringe) continue;
      const least = Math.min(data[first]!, data[first + 1]!, data[first + 2]!);
      if (least <= FRINGE_FROM) continue;
      const opacity = (255 - least) / (255 - FRINGE_FROM);
      data[first + 3] = Math.round(255 * Math.max(FRINGE_LEAST, opacity));
    }
  }
  const total = width * height;
  return { removed, total, share: removed / total };
};

/** Softens the edge: where alpha changes, a pixel takes the mean of its 3 by 3 block. */
export const featherAlpha = (data: Pixels, width: number, height: number): void => {
  const alpha = new Uint8Array(width * height);
  for (let pixel = 0; pixel < alpha.length; pixel++) alpha[pixel] = data[pixel * 4 + 3]!;
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const pixel = y * width + x;
      const above = pixel - width;
      const below = pixel + width;
      const cross =
        alpha[pixel]! & alpha[pixel - 1]! & alpha[pixel + 1]! & alpha[above]! & alpha[below]!;
      if (cross === 255) continue;
      let sum = 0;
      for (const row of [above, pixel, below]) {
        sum += alpha[row - 1]! + alpha[row]! + alpha[row + 1]!;
      }
      data[pixel * 4 + 3] = Math.round(sum / 9);
    }
  }
};
