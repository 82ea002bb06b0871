import { decode, decodeImage, toRGBA8 } from 'utif2';
import { answerWithJpeg } from './answerWithJpeg';

answerWithJpeg(file => {
  const [picture] = decode(file);
  if (!picture) throw new Error('No picture inside');
  decodeImage(file, picture);
  const { width, height } = picture;
  const { buffer } = toRGBA8(picture);
  return { data: new Uint8ClampedArray(buffer as ArrayBuffer), width, height };
});
