import { type Crop, cropGeometry } from './crop';

/** Draws the part of the picture that lies in the frame; what it doesn't cover stays transparent. */
export const drawCrop = (
  canvas: HTMLCanvasElement,
  picture: HTMLCanvasElement,
  { zoom, offX, offY }: Crop,
): void => {
  const { width: outW, height: outH } = canvas;
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.clearRect(0, 0, outW, outH);
  const { width: iw, height: ih } = picture;
  const parts = cropGeometry({ iw, ih, zoom, offX, offY, outW, outH });
  if (!parts) return;
  const { sx, sy, sw, sh, dx, dy, dw, dh } = parts;
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, sx, sy, sw, sh, dx, dy, dw, dh);
};
