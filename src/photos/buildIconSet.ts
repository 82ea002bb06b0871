import { type BrandIconSize, MAX_LOGO_LENGTH } from '../domain/app/brand';
import { createCanvas, drawPicture, release } from './canvas';

/** The six icons: size in px, how much of it the logo fills, and whether the colour is behind it. */
export const ICON_SPECS: readonly {
  key: BrandIconSize;
  size: number;
  scale: number;
  isFilled?: true;
}[] = [
  { key: 'i32', size: 32, scale: 1 },
  { key: 'i96', size: 96, scale: 1 },
  { key: 'i192', size: 192, scale: 1 },
  { key: 'i512', size: 512, scale: 1 },
  { key: 'i180', size: 180, scale: 0.86, isFilled: true },
  // Phones crop this one to a shape of their own.
  { key: 'm512', size: 512, scale: 0.66, isFilled: true },
];

/** PNG data URLs by size. */
export type BrandIcons = Record<BrandIconSize, string>;

const loadLogo = async (address: string): Promise<HTMLImageElement> => {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
};

interface Means {
  load?(address: string): Promise<HTMLImageElement>;
  makeCanvas?: typeof createCanvas;
}

/** Draws a square logo in all sizes that phones and browsers ask for. Errors have the words for the screen. */
export const buildIconSet = async (
  source: string,
  color: string,
  { load = loadLogo, makeCanvas = createCanvas }: Means = {},
): Promise<BrandIcons> => {
  const logo = await load(source).catch(() => {
    throw new Error('That logo could not be read');
  });
  const icons = ICON_SPECS.map(({ key, size, scale, isFilled }) => {
    const { canvas, context } = makeCanvas({ width: size, height: size });
    if (isFilled) {
      context.fillStyle = color;
      context.fillRect(0, 0, size, size);
    }
    const width = Math.round(size * scale);
    const offset = Math.round((size - width) / 2);
    drawPicture(context, logo, { x: offset, y: offset, width, height: width });
    const icon = canvas.toDataURL('image/png');
    release(canvas);
    if (icon.length > MAX_LOGO_LENGTH) {
      throw new Error(
        'This logo is too detailed to store. Use a simpler picture, or one with fewer colours.',
      );
    }
    return [key, icon] as const;
  });
  return Object.fromEntries(icons) as BrandIcons;
};
