import { type RenderedImage, renderAsync } from '@resvg/resvg-js';

/** Of the four threads that Node has for slow work, drawing takes three: the disk needs one. */
const lines: Promise<unknown>[] = Array(3).fill(Promise.resolve());
let drawn = 0;

const render = (svg: string, width: number): Promise<RenderedImage> =>
  renderAsync(svg, {
    fitTo: { mode: 'width', value: width },
    // Our drawings bring their own letters; reading the system's fonts would take longer than drawing.
    font: { loadSystemFonts: false },
  });

/** The pixels of a drawing at this width, made beside the main thread. */
export const toPixels = (svg: string, width: number): Promise<RenderedImage> => {
  const place = drawn++ % lines.length;
  const picture = lines[place]!.then(() => render(svg, width));
  lines[place] = picture.catch(() => {});
  return picture;
};

/** Turns a drawing into a PNG of this width. */
export const toPng = async (svg: string, width: number): Promise<Buffer> =>
  (await toPixels(svg, width)).asPng();
