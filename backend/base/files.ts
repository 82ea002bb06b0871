import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { createLine } from './breathe';

/** Answers with files: compressed where it pays, and in parts when a video player asks for parts. */

const TYPES: Readonly<Record<string, string>> = {
  css: 'text/css; charset=utf-8',
  gif: 'image/gif',
  html: 'text/html; charset=utf-8',
  ico: 'image/x-icon',
  jpg: 'image/jpeg',
  js: 'text/javascript; charset=utf-8',
  json: 'application/json; charset=utf-8',
  m3u8: 'application/vnd.apple.mpegurl',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  png: 'image/png',
  svg: 'image/svg+xml',
  txt: 'text/plain; charset=utf-8',
  wasm: 'application/wasm',
  wav: 'audio/wav',
  webm: 'video/webm',
  webmanifest: 'application/manifest+json',
  webp: 'image/webp',
  woff2: 'font/woff2',
};
/** For files that never change under their address, and for those that may. */
export const FOR_EVER = 'public, max-age=31536000, immutable';
export const ASK_AGAIN = 'no-cache';
/** For pictures and sounds that hardly ever change: after an hour, old ones are shown while new ones are fetched. */
export const SHOW_AND_ASK = 'public, max-age=3600, stale-while-revalidate=604800';

/** Handing over this many bytes takes so long that others are let in between. */
const BIG = 64 * 1024;
const handOver = createLine();
const PACKS_WELL = /^text\/|json|xml|wasm|x-icon/;
const MIN_PACKED = 1024;

export const typeOfFile = (name: string): string =>
  TYPES[name.split('.').at(-1)?.toLowerCase() ?? ''] ?? 'application/octet-stream';

export interface FileAnswer {
  bytes: Buffer;
  type: string;
  /** Identifies the content, so that a browser that has it need not fetch it again. */
  tag: string;
  cacheControl: string;
  packed: Map<string, Promise<Buffer>>;
}

export const fileAnswer = (bytes: Buffer, type: string, cacheControl: string): FileAnswer => ({
  bytes,
  type,
  tag: `"${createHash('sha1').update(bytes).digest('base64url')}"`,
  cacheControl,
  packed: new Map(),
});

/** The packed copy that lies beside a file; null when it is missing or older. */
const packedBeside = async (location: string, changedAt: number): Promise<Buffer | null> => {
  const path = `${location}.br`;
  const found = await stat(path).catch(() => null);
  return found && found.mtimeMs >= changedAt ? readFile(path).catch(() => null) : null;
};

interface CacheOptions {
  /** The folder's texts were packed when they were made. */
  isPacked?: boolean;
}

/**
 * Reads files, and keeps those that were asked for last: everybody who takes the same file, quickly or slowly, shares
 * its bytes. Files are told apart by their number on the disk, since one path has a thousand spellings.
 */
export const createFileCache = (maxBytes: number, { isPacked = false }: CacheOptions = {}) => {
  const kept = new Map<string, { size: number; file: Promise<FileAnswer> }>();
  let total = 0;

  const forget = (key: string): void => {
    total -= kept.get(key)?.size ?? 0;
    kept.delete(key);
  };

  const read = async (
    location: string,
    cacheControl: string,
    changedAt: number,
  ): Promise<FileAnswer> => {
    const file = fileAnswer(await readFile(location), typeOfFile(location), cacheControl);
    const packed = isPacked && (await packedBeside(location, changedAt));
    if (packed) file.packed.set('br', Promise.resolve(packed));
    return file;
  };

  return async (location: string, cacheControl: string): Promise<FileAnswer | null> => {
    const found = await stat(location).catch(() => null);
    if (!found?.isFile()) return null;
    const { dev, ino, mtimeMs, size } = found;
    const key = [dev, ino, mtimeMs, size].join(' ');
    const file = kept.get(key)?.file ?? read(location, cacheControl, mtimeMs);
    forget(key);
    kept.set(key, { size, file });
    total += size;
    for (const [oldest] of kept) {
      if (total <= maxBytes) break;
      forget(oldest);
    }
    return file.catch(() => {
      forget(key);
      return null;
    });
  };
};

const PACKERS: readonly [encoding: string, pack: (bytes: Buffer) => Promise<Buffer>][] = [
  [
    'br',
    bytes => promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  ],
  ['gzip', bytes => promisify(gzip)(bytes)],
];

const pack = async (file: FileAnswer, accepted: string): Promise<[Buffer, string?]> => {
  if (!PACKS_WELL.test(file.type) || file.bytes.length < MIN_PACKED) return [file.bytes];
  const packer = PACKERS.find(([encoding]) => accepted.includes(encoding));
  if (!packer) return [file.bytes];
  const [encoding, packBytes] = packer;
  const packed = file.packed.get(encoding) ?? packBytes(file.bytes);
  file.packed.set(encoding, packed);
  return [await packed, encoding];
};

/** The bytes themselves, not a copy, which each slow reader would keep in memory. */
const bodyOf = (bytes: Buffer): Uint8Array<ArrayBuffer> => bytes as Uint8Array<ArrayBuffer>;

/** The asked part as first and last byte; null when the whole file is meant. */
const partOf = (range: string | null, size: number): [number, number] | null => {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  if (!from && !to) return null;
  const first = from ? Number(from) : Math.max(0, size - Number(to));
  const last = from && to ? Math.min(Number(to), size - 1) : size - 1;
  return [first, last];
};

export const sendFile = async (request: Request, file: FileAnswer): Promise<Response> => {
  const { bytes, type, tag, cacheControl } = file;
  const headers = new Headers({
    'Content-Type': type,
    'Cache-Control': cacheControl,
    ETag: tag,
    'X-Content-Type-Options': 'nosniff',
  });
  if (request.headers.get('If-None-Match') === tag) {
    return new Response(null, { status: 304, headers });
  }
  const part = partOf(request.headers.get('Range'), bytes.length);
  if (part) {
    const [first, last] = part;
    if (first > last) {
      headers.set('Content-Range', `bytes */${bytes.length}`);
      return new Response(null, { status: 416, headers });
    }
    headers.set('Content-Range', `bytes ${first}-${last}/${bytes.length}`);
    return new Response(bodyOf(bytes.subarray(first, last + 1)), { status: 206, headers });
  }
  const [body, encoding] = await pack(file, request.headers.get('Accept-Encoding') ?? '');
  if (body.length > BIG) await handOver();
  if (PACKS_WELL.test(type)) headers.set('Vary', 'Accept-Encoding');
  else headers.set('Accept-Ranges', 'bytes');
  if (encoding) headers.set('Content-Encoding', encoding);
  return new Response(bodyOf(body), { headers });
};
