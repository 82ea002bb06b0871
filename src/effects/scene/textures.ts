import { seededRandom } from '../../domain/seededRandom';
import { type Rgb, rgbaText } from './color';

const smooth = (t: number): number => t * t * (3 - 2 * t);
const clamp01 = (x: number): number => Math.min(1, Math.max(0, x));

/** Cloudy noise of size x size values from 0 to 1 that repeats without a border. */
export const valueNoise = (size: number, seed = 7, octaves = 5, base = 4): Float32Array => {
  const random = seededRandom(seed);
  const values = new Float32Array(size * size);
  let total = 0;
  for (let octave = 0; octave < octaves; octave++) {
    const cells = base * 2 ** octave;
    const weight = 0.5 ** (octave + 1);
    total += weight;
    const grid = Float32Array.from({ length: cells * cells }, random);
    // Along one axis, the cells around each pixel and how far it lies between them.
    const places = Array.from({ length: size }, (_, pixel) => {
      const place = (pixel / size) * cells;
      const cell = Math.floor(place);
      return { from: cell, to: (cell + 1) % cells, part: smooth(place - cell) };
    });
    places.forEach((row, y) => {
      places.forEach((column, x) => {
        const top = row.from * cells;
        const bottom = row.to * cells;
        const upper =
          grid[top + column.from]! * (1 - column.part) + grid[top + column.to]! * column.part;
        const lower =
          grid[bottom + column.from]! * (1 - column.part) + grid[bottom + column.to]! * column.part;
        values[y * size + x]! += (upper * (1 - row.part) + lower * row.part) * weight;
      });
    });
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

/** Fills a square canvas pixel by pixel; `pixel` gives [red, green, blue, alpha]. */
const paintPixels = (
  size: number,
  pixel: (place: number) => readonly [number, number, number, number],
): HTMLCanvasElement => {
  const canvas = makeCanvas(size, size);
  const context = context2d(canvas);
  const image = context.createImageData(size, size);
  for (let place = 0; place < size * size; place++) image.data.set(pixel(place), place * 4);
  context.putImageData(image, 0, 0);
  return canvas;
};

const NOISE_SIZE = 256;
let greyNoise: HTMLCanvasElement | undefined;
const tintedNoise = new Map<string, HTMLCanvasElement>();

const makeGreyNoise = (): HTMLCanvasElement => {
  const noise = valueNoise(NOISE_SIZE, 11, 5, 4);
  return paintPixels(NOISE_SIZE, place => {
    const grey = Math.round(smooth(clamp01((noise[place]! - 0.28) * 2.1)) * 255);
    return [grey, grey, grey, 255];
  });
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
  return paintPixels(PUFF_SIZE, place => {
    const away = Math.hypot((place % PUFF_SIZE) - centre, Math.floor(place / PUFF_SIZE) - centre);
    const body = smooth(1 - Math.min(1, away / centre));
    return [...PUFF_COLORS[kind], clamp01(body * (0.35 + 1.1 * noise[place]!)) * 255];
  });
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
