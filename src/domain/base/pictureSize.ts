/** Width and height, in points. */
type PictureSize = readonly [width: number, height: number];

/** The markers of a JPEG that fill the gaps in its head, end the head, and give the size. */
const isFiller = (marker: number): boolean =>
  marker <= 0x01 || (marker >= 0xd0 && marker <= 0xd7) || marker === 0xff;
const END_OF_HEAD = 0xda;
const isSize = (marker: number): boolean =>
  marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);

/** Skips bytes that mean nothing, as browsers do: the size can't be hidden behind them. */
const jpegSize = (bytes: DataView): PictureSize | null => {
  for (let at = 2; at + 9 < bytes.byteLength; ) {
    const marker = bytes.getUint8(at + 1);
    if (bytes.getUint8(at) !== 0xff || isFiller(marker)) at += 1;
    else if (isSize(marker)) return [bytes.getUint16(at + 7), bytes.getUint16(at + 5)];
    else if (marker === END_OF_HEAD) return null;
    else at += 2 + bytes.getUint16(at + 2);
  }
  return null;
};

/** How each kind begins, and how to read the size from its head. */
const KINDS: readonly [beginning: RegExp, read: (bytes: DataView) => PictureSize | null][] = [
  [/^\x89PNG\r\n\x1a\n.{4}IHDR/s, bytes => [bytes.getUint32(16), bytes.getUint32(20)]],
  [/^\xff\xd8\xff/, jpegSize],
  [
    /^RIFF.{4}WEBPVP8 .{7}\x9d\x01\x2a/s,
    bytes => [bytes.getUint16(26, true) & 0x3fff, bytes.getUint16(28, true) & 0x3fff],
  ],
  [
    /^RIFF.{4}WEBPVP8L.{4}\x2f/s,
    bytes => {
      const bits = bytes.getUint32(21, true);
      return [(bits & 0x3fff) + 1, ((bits >>> 14) & 0x3fff) + 1];
    },
  ],
  [
    /^RIFF.{4}WEBPVP8X/s,
    bytes => [(bytes.getUint32(24, true) & 0xffffff) + 1, (bytes.getUint32(26, true) >>> 8) + 1],
  ],
];

/**
 * The size that a PNG, JPEG or WebP will have when it is drawn, whatever the address says it is; null for anything
 * else. A few kilobytes can hold a picture that takes a gigabyte.
 */
export const pictureSize = (dataUrl: string): PictureSize | null => {
  try {
    const text = atob(dataUrl.slice(dataUrl.indexOf(',') + 1));
    const read = KINDS.find(([beginning]) => beginning.test(text))?.[1];
    const bytes = Uint8Array.from(text, character => character.charCodeAt(0));
    return read?.(new DataView(bytes.buffer)) ?? null;
  } catch {
    // Not base64, or cut off within its head.
    return null;
  }
};
