/** Every kind of picture that is told apart by its first bytes, with its media type. */
export const PICTURE_MIME = {
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  bmp: 'image/bmp',
  ico: 'image/x-icon',
  avif: 'image/avif',
  heic: 'image/heic',
  tiff: 'image/tiff',
} as const;

export type PictureKind = keyof typeof PICTURE_MIME;

/** What every browser shows; the others become JPEG first. */
export const NATIVE_PICTURE_KINDS = [
  'jpeg',
  'png',
  'gif',
  'webp',
  'bmp',
  'ico',
  'avif',
] as const satisfies readonly PictureKind[];

export type ConvertedKind = Exclude<PictureKind, (typeof NATIVE_PICTURE_KINDS)[number]>;

export const isConvertedKind = (kind: PictureKind): kind is ConvertedKind =>
  !(NATIVE_PICTURE_KINDS as readonly PictureKind[]).includes(kind);

/** How files begin, one letter per byte. The first match decides. */
const BEGINNINGS: readonly (readonly [PictureKind, RegExp])[] = [
  ['jpeg', /^\xff\xd8\xff/],
  ['png', /^\x89PNG.{4}/s],
  ['gif', /^GIF8[79]a/],
  ['webp', /^RIFF.{4}WEBP/s],
  ['bmp', /^BM/],
  ['tiff', /^(?:II\x2a\0|MM\0\x2a)/],
  ['ico', /^\0\0\x01\0/],
  ['avif', /^.{4}ftypavi[fs]/s],
  ['heic', /^.{4}ftyp(?:hei[cmsx]|hev[cx]|mif1|msf1)/s],
];

export const sniffPictureKind = (bytes?: ArrayLike<number> | null): PictureKind | null => {
  const head = String.fromCharCode(...Array.from(bytes ?? []));
  return BEGINNINGS.find(([, beginning]) => beginning.test(head))?.[0] ?? null;
};
