import { renderAsync } from '@resvg/resvg-js';

/** Turns a drawing into a PNG of this width, beside the main thread. */
export const toPng = async (svg: string, width: number): Promise<Buffer> => {
  const image = await renderAsync(svg, {
    fitTo: { mode: 'width', value: width },
    // Our drawings bring their own letters; reading the system's fonts would take longer than drawing.
    font: { loadSystemFonts: false },
  });
  return image.asPng();
};
