import { seededRandom } from '../../domain/base/seededRandom';
import { type Rgb, rgbaText, WHITE } from './color';
import { clamp01 } from './timeline';

const smooth = (t: number): number => t * t * (3 - 2 * t);

/** Adds one layer of noise: random cells, mixed softly, that go on without a border. */
const addOctave = (
  values: Float32Array,
  size: number,
  cells: number,
  weight: number,
  random: () => number,
): void => {
  const grid = Float32Array.from({ length: cells * cells }, random);
  // Along either axis: the cell of each pixel, the next one, and how far the pixel is on its way there.
  const from = Int32Array.from({ length: size }, (_, pixel) => Math.floor((pixel / size) * cells));
  const to = from.map(cell => (cell + 1) % cells);
  const part = Float32Array.from(from, (cell, pixel) => smooth((pixel / size) * cells - cell));
  for (let y = 0; y < size; y++) {
    const [top, bottom, down] = [from[y]! * cells, to[y]! * cells, part[y]!];
    for (let x = 0; x < size; x++) {
      const left = from[x]!;
      const right = to[x]!;
      const across = part[x]!;
      const upper = grid[top + left]! * (1 - across) + grid[top + right]! * across;
      const lower = grid[bottom + left]! * (1 - across) + grid[bottom + right]! * across;
      values[y * size + x]! += (upper * (1 - down) + lower * down) * weight;
    }
  }
};

/** Cloudy noise of size x size values from 0 to 1 that repeats without a border. */
export const valueNoise = (size: number, seed = 7, octaves = 5, base = 4): Float32Array => {
  const random = seededRandom(seed);
  const values = new Float32Array(size * size);
  let total = 0;
  for (let octave = 0; octave < octaves; octave++) {
    const weight = 0.5 ** (octave + 1);
    addOctave(values, size, base * 2 ** octave, weight, random);
    total += weight;
  }
  return values.map(value => value / total);
};

export const makeCanvas = (width: number, height: number): HTMLCanvasElement =>
  Object.assign(document.createElement('canvas'), { width, height });

export const context2d = (canvas: HTMLCanvasElement): CanvasRenderingContext2D => {
  const context = canvas.getContext('2d');
  if (!context) throw new Error('No drawing surface');
  return context;
};

/** Fills a square canvas pixel by pixel with a colour; `lightOf` and `alphaOf` tell each pixel's share. */
const paintPixels = (
  size: number,
  [red, green, blue]: Rgb,
  lightOf: (place: number) => number,
  alphaOf: (place: number) => number,
): HTMLCanvasElement => {
  const canvas = makeCanvas(size, size);
  const context = context2d(canvas);
  const image = context.createImageData(size, size);
  for (let place = 0; place < size * size; place++) {
    const light = lightOf(place);
    image.data[place * 4] = red * light;
    image.data[place * 4 + 1] = green * light;
    image.data[place * 4 + 2] = blue * light;
    image.data[place * 4 + 3] = 255 * alphaOf(place);
  }
  context.putImageData(image, 0, 0);
  return canvas;
};

const NOISE_SIZE = 256;
let greyNoise: HTMLCanvasElement | undefined;
const tintedNoise = new Map<string, HTMLCanvasElement>();

const makeGreyNoise = (): HTMLCanvasElement => {
  const noise = valueNoise(NOISE_SIZE, 11, 5, 4);
  const lightOf = (place: number): number => smooth(clamp01((noise[place]! - 0.28) * 2.1));
  return paintPixels(NOISE_SIZE, WHITE, lightOf, () => 1);
};

/** Veins of energy on black, grey or in a colour. Made once, kept for the life of the page. */
export const noiseTexture = (color?: Rgb): HTMLCanvasElement => {
  greyNoise ??= makeGreyNoise();
  if (!color) return greyNoise;
  const key = color.join(',');
  const known = tintedNoise.get(key);
  if (known) return known;
  const canvas = makeCanvas(NOISE_SIZE, NOISE_SIZE);
  const context = context2d(canvas);
  context.drawImage(greyNoise, 0, 0);
  context.globalCompositeOperation = 'multiply';
  context.fillStyle = rgbaText(color);
  context.fillRect(0, 0, NOISE_SIZE, NOISE_SIZE);
  tintedNoise.set(key, canvas);
  return canvas;
};

const PUFF_COLORS = {
  smoke: [34, 26, 24],
  mist: [214, 238, 255],
  haze: [255, 255, 255],
} as const satisfies Record<string, Rgb>;
export type PuffKind = keyof typeof PUFF_COLORS;

const PUFF_SIZE = 128;
const puffs = new Map<PuffKind, HTMLCanvasElement>();

const makePuff = (kind: PuffKind): HTMLCanvasElement => {
  const noise = valueNoise(PUFF_SIZE, 29 + kind.length, 4, 3);
  const centre = PUFF_SIZE / 2;
  const alphaOf = (place: number): number => {
    const away = Math.hypot((place % PUFF_SIZE) - centre, Math.floor(place / PUFF_SIZE) - centre);
    const body = smooth(1 - Math.min(1, away / centre));
    return clamp01(body * (0.35 + 1.1 * noise[place]!));
  };
  return paintPixels(PUFF_SIZE, PUFF_COLORS[kind], () => 1, alphaOf);
};

/** A soft cloud. Made once, kept for the life of the page. */
export const puffTexture = (kind: PuffKind): HTMLCanvasElement => {
  let texture = puffs.get(kind);
  if (!texture) {
    texture = makePuff(kind);
    puffs.set(kind, texture);
  }
  return texture;
};

/** Makes the textures in quiet moments, so that no frame of the first scene waits for them. */
export const warmTextures = (): void => {
  const works = [
    noiseTexture,
    ...(['smoke', 'mist', 'haze'] as const).map(kind => () => puffTexture(kind)),
  ];
  const next = (): void => {
    try {
      works.shift()?.();
    } catch {
      // Without a drawing surface no scene plays either.
      return;
    }
    if (works.length) later();
  };
  const later = (): unknown =>
    typeof requestIdleCallback === 'function' ? requestIdleCallback(next) : setTimeout(next, 50);
  later();
};
