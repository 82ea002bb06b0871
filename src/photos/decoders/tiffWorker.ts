/*
 * Decodes the first picture of a TIFF and passes it upright to answerWithJpeg. The inflate import
 * must stay first, because utif2 looks for the global while loading.
 */
import './inflate';
import { decode, decodeImage, toRGBA8 } from 'utif2';
import { answerWithJpeg } from './answerWithJpeg';
import { uprightPixels } from './uprightPixels';

/** The tag that says which way a picture lies. */
const ORIENTATION = 't274';

answerWithJpeg(file => {
  const [picture] = decode(file);
  if (!picture) throw new Error('No picture inside');
  // Without the tag, 1 leaves the pixels as stored.
  const [lies = 1] = (picture[ORIENTATION] ?? []) as number[];
  decodeImage(file, picture);
  const { width, height } = picture;
  const { buffer } = toRGBA8(picture);
  const data = new Uint8ClampedArray(buffer as ArrayBuffer);
  return uprightPixels({ data, width, height }, lies);
});
