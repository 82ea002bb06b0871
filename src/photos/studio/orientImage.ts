import { createCanvas } from '../canvas';

/** A copy of the picture, mirrored left to right if wanted, and then turned clockwise. */
export const orientImage = (
  picture: HTMLCanvasElement,
  quarterTurns: number,
  isMirrored: boolean,
): HTMLCanvasElement => {
  const { width, height } = picture;
  const isAcross = quarterTurns % 2 === 1;
  const { canvas, context } = createCanvas(
    isAcross ? { width: height, height: width } : { width, height },
  );
  context.translate(canvas.width / 2, canvas.height / 2);
  context.rotate((quarterTurns * Math.PI) / 2);
  if (isMirrored) context.scale(-1, 1);
  context.drawImage(picture, -width / 2, -height / 2);
  return canvas;
};
