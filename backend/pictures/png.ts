import { renderAsync } from '@resvg/resvg-js';

/** Of the four threads that Node has for slow work, drawing takes three: the disk needs one. */
const lines: Promise<unknown>[] = Array(3).fill(Promise.resolve());
let drawn = 0;

const render = async (svg: string, width: number): Promise<Buffer> => {
  const image = await renderAsync(svg, {
    fitTo: { mode: 'width', value: width },
    // Our drawings bring their own letters; reading the system's fonts would take longer than drawing.
    font: { loadSystemFonts: false },
  });
  return image.asPng();
};

/** Turns a drawing into a PNG of this width, beside the main thread. */
export const toPng = (svg: string, width: number): Promise<Buffer> => {
  const place = drawn++ % lines.length;
  const picture = lines[place]!.then(() => render(svg, width));
  lines[place] = picture.catch(() => {});
  return picture;
};
