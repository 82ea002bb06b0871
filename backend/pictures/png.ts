import { type RenderedImage, renderAsync } from '@resvg/resvg-js';

/** Of the four threads that Node has for slow work, drawing takes three: the disk needs one. */
const lines: Promise<unknown>[] = Array(3).fill(Promise.resolve());
let drawn = 0;

/** In px. With a height, only the middle is drawn: as much as fills it. */
export interface PictureSize {
  width: number;
  height?: number;
}

/** How wide the whole has to be, and which part of it is wanted. */
const partOf = (svg: string, { width, height }: PictureSize) => {
  if (!height) return { whole: width };
  const [wide = 1, high = 1] = /viewBox="0 0 ([\d.]+) ([\d.]+)"/.exec(svg)!.slice(1).map(Number);
  const whole = Math.ceil(Math.max(width, (height * wide) / high));
  const left = Math.floor((whole - width) / 2);
  const top = Math.floor(((whole * high) / wide - height) / 2);
  return { whole, crop: { left, top, right: left + width, bottom: top + height } };
};

const render = (svg: string, size: PictureSize): Promise<RenderedImage> => {
  const { whole, crop } = partOf(svg, size);
  return renderAsync(svg, {
    fitTo: { mode: 'width', value: whole },
    crop,
    // Our drawings bring their own letters; reading the system's fonts would take longer than drawing.
    font: { loadSystemFonts: false },
  });
};

/**
 * Draws beside the main thread, and gives the pixels to be packed. Only then comes the next one: each takes up to 20 MB,
 * and anybody can ask for hundreds.
 */
export const draw = <T>(
  svg: string,
  size: PictureSize,
  pack: (image: RenderedImage) => T | Promise<T>,
): Promise<T> => {
  const place = drawn++ % lines.length;
  const picture = lines[place]!.then(async () => pack(await render(svg, size)));
  lines[place] = picture.catch(() => {});
  return picture;
};

/** Turns a drawing into a PNG of this size. */
export const toPng = (svg: string, size: PictureSize): Promise<Buffer> =>
  draw(svg, size, image => image.asPng());
