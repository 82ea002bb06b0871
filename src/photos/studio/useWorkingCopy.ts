import { useEffect, useState } from 'preact/hooks';
import { canvasSize, createCanvas, drawPicture, naturalSize, release } from '../canvas';
import { isSvg, loadImageElement } from '../loadImage';
import { type Frame, workingScale } from './crop';

/** Only as large as the studio can show it: photos of 48 megapixels would fill the memory. */
const openWorkingCopy = async (file: Blob, frame: Frame): Promise<HTMLCanvasElement> => {
  const picture = await loadImageElement(file);
  const size = naturalSize(picture);
  const { canvas, context } = createCanvas(
    canvasSize(size, workingScale(size, frame, isSvg(file))),
  );
  drawPicture(context, picture, canvas);
  // Without its source, the picture gives back the memory that drawing it took.
  picture.removeAttribute('src');
  return canvas;
};

interface Opened {
  picture?: HTMLCanvasElement;
  error?: string;
}

/** The picture of a file, or why it can't be opened. */
export const useWorkingCopy = (file: Blob, frame: Frame): Opened => {
  const [opened, setOpened] = useState<Opened>({});
  useEffect(() => {
    let isShown = true;
    const copy = openWorkingCopy(file, frame);
    copy.then(
      picture => isShown && setOpened({ picture }),
      (error: Error) => isShown && setOpened({ error: error.message }),
    );
    return () => {
      isShown = false;
      setOpened({});
      copy.then(release, () => {});
    };
  }, [file, frame.w, frame.h]);
  return opened;
};
