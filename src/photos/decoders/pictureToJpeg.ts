import { withDeadline } from '../../core/line/withDeadline';
import { createCanvas, naturalSize } from '../canvas';
import { openPicture } from '../openPicture';
import type { ConvertedKind } from '../pictureKinds';
import { JPEG, jpegSize, PAPER } from './jpeg';

/** Slow phones take half a minute for the largest photos. */
const LONGEST_MS = 90_000;

/** Each decoder is a worker of its own, loaded with the first picture that needs it. */
const DECODERS: Readonly<Record<ConvertedKind, () => Worker>> = {
  heic: () => new Worker(new URL('./heicWorker.ts', import.meta.url), { type: 'module' }),
  tiff: () => new Worker(new URL('./tiffWorker.ts', import.meta.url), { type: 'module' }),
};

/** Safari shows both kinds by itself. */
const convertInBrowser = async (file: Blob): Promise<Blob | null> => {
  const picture = await openPicture(file);
  if (!picture) return null;
  const size = jpegSize(naturalSize(picture));
  const { canvas, context } = createCanvas(size);
  context.fillStyle = PAPER;
  context.fillRect(0, 0, size.width, size.height);
  context.drawImage(picture, 0, 0, size.width, size.height);
  return new Promise(done => canvas.toBlob(done, JPEG.type, JPEG.quality));
};

/** The worker is ended after each picture: nothing else gives back the hundreds of megabytes that it took. */
const convertInWorker = async (file: Blob, worker: Worker): Promise<Blob> => {
  const answer = new Promise<Blob>((done, failed) => {
    worker.onmessage = ({ data }) => (data instanceof Blob ? done(data) : failed(new Error(data)));
    worker.onerror = event => failed(new Error(event.message));
    worker.postMessage(file);
  });
  return withDeadline(answer, LONGEST_MS).finally(() => worker.terminate());
};

export const pictureToJpeg = async (file: Blob, kind: ConvertedKind): Promise<Blob> =>
  (await convertInBrowser(file)) ?? convertInWorker(file, DECODERS[kind]());
