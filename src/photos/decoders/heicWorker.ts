/*
 * Decodes the first picture of a HEIF file with libheif, in a worker, and passes its RGBA pixels
 * to answerWithJpeg. A file without a picture or with a broken one rejects.
 */
import createLibheif from 'libheif-js/libheif-wasm/libheif-bundle.mjs';
import { answerWithJpeg, type Pixels } from './answerWithJpeg';

answerWithJpeg(async file => {
  const { HeifDecoder } = await createLibheif();
  // The first picture of a burst.
  const [picture] = new HeifDecoder().decode(file);
  if (!picture) throw new Error('No picture inside');
  const width = picture.get_width();
  const height = picture.get_height();
  // Four bytes per pixel; display fills this same buffer.
  const data = new Uint8ClampedArray(width * height * 4);
  return new Promise<Pixels>((done, failed) =>
    picture.display({ data, width, height }, filled =>
      filled ? done({ data, width, height }) : failed(new Error('Broken picture')),
    ),
  );
});
