/*
 * Checks how files are recognised, retyped, converted or refused. Small strings stand for file
 * contents, and a replaced converter keeps the real decoders out of the tests.
 */
import { expect, test, vi } from 'vitest';
import { fileToDataUrl, normalizeImageFile, sniffFileKind, sniffPictureKind } from './loadImage';

/**
 * Works for letters up to \xff, where one letter is one byte.
 */
const bytes = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0));
const file = (text: string, name = '', type = '') => new File([bytes(text)], name, { type });

const PNG = '\x89PNG\r\n\x1a\n';
const HEIC = '\0\0\0\x18ftypheic';

// The order of the signatures matters: the "ico" row also has "ftypheic" from its fifth byte, but
// the icon pattern is tried before the HEIC one.
test.each([
  ['\xff\xd8\xff\xe0', 'jpeg'],
  ['\xff\xd8', null], // one byte short
  [PNG, 'png'],
  ['GIF89a', 'gif'],
  ['RIFF\n\r\0\0WEBP', 'webp'],
  ['BM', 'bmp'],
  ['II*\0', 'tiff'],
  ['MM\0*', 'tiff'],
  ['\0\0\x01\0ftypheic', 'ico'],
  ['\0\0\0\x18ftypavis', 'avif'],
  ['\0\0\0\x18ftypmif1', 'heic'],
  [HEIC, 'heic'],
  ['\0\0\0\x18ftypmp42', null],
  ['', null],
])('%j is %s', (head, kind) => {
  expect(sniffPictureKind(bytes(head))).toBe(kind);
});

// The bytes win over the declared type. A drawing matches no signature, so its declared image type
// is kept.
test.each([
  ['a PNG named .jpg', file(PNG, 'photo.jpg', 'image/jpeg'), 'image/png'],
  ['a drawing', file('<svg/>', 'a.svg', 'image/svg+xml'), 'image/svg+xml'],
])('%s is sent under its true type', async (_, picture, type) => {
  const normal = await normalizeImageFile(picture);
  expect(normal.type).toBe(type);
  expect(await normal.text()).toBe(await picture.text());
});

const fails = () => Promise.reject(new Error('wasm: out of memory'));

// The converter's own message must not reach the screen; each kind has its own words instead.
test.each([
  ['no file', null, 'No file was chosen'],
  [
    'a text',
    file('Hello', 'notes.txt'),
    /^"notes\.txt" is not a picture Trovalo can read\. Use JPG/,
  ],
  ['a nameless blob', new Blob(['Hello']), /^"That file" is not/],
  ['a broken HEIC', file(HEIC), /^This iPhone \(HEIC\) picture could not be converted/],
  ['a broken TIFF', file('II*\0'), /^That picture format is not supported here/],
])('%s is refused in words for the screen', async (_, picture, message) => {
  await expect(normalizeImageFile(picture, { convert: fails })).rejects.toThrow(message);
});

// The name ends in .jpg, yet the bytes lead to the converter, which receives the file retyped as
// HEIC.
test('an iPhone picture comes back as the JPEG that the converter made of it', async () => {
  const jpeg = new Blob(['JPEG'], { type: 'image/jpeg' });
  const convert = vi.fn(async () => jpeg);
  expect(await normalizeImageFile(file(HEIC, 'IMG_1.jpg'), { convert })).toBe(jpeg);
  expect(convert).toHaveBeenCalledWith(expect.objectContaining({ type: 'image/heic' }));
});

// A video type or file ending decides before the bytes are read, even if they begin like a PNG.
test.each([
  [file('', 'clip.MOV'), 'video'],
  [file(PNG, 'loop', 'video/webm'), 'video'],
  [file(PNG, 'still.png'), 'png'],
  [file('Hello', 'notes.txt'), null],
])('tells a video from a picture: %#', async (given, kind) => {
  expect(await sniffFileKind(given)).toBe(kind);
});

// Only reading the head fails here, as it does for a file deleted after it was chosen.
test('a file that no longer exists isn’t the app’s fault', async () => {
  const gone = Object.assign(file(PNG), { slice: () => ({ arrayBuffer: fails }) });
  await expect(fileToDataUrl(gone)).rejects.toThrow('Could not read the file');
});
