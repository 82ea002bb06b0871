import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { createReadStream, createWriteStream } from 'node:fs';
import { open } from 'node:fs/promises';
import { pipeline } from 'node:stream/promises';
import { StringDecoder } from 'node:string_decoder';
import { createGunzip, createGzip } from 'node:zlib';
import type { Json } from '../../src/domain/base/jsonTree';

/**
 * A backup is a compressed text with a line of JSON for each record: where it belongs, and what it is. The file begins
 * with the number that was used for this encryption alone, and ends with the seal.
 */
export type Line = readonly [path: string, value: Json];

const CIPHER = 'aes-256-gcm';
const NUMBER_BYTES = 12;
const SEAL_BYTES = 16;

/** `lines` are texts, each with its line break. */
export const writeBackup = async (
  path: string,
  key: Uint8Array,
  lines: AsyncIterable<string>,
): Promise<void> => {
  const number = randomBytes(NUMBER_BYTES);
  const cipher = createCipheriv(CIPHER, key, number);
  await pipeline(
    lines,
    createGzip(),
    cipher,
    async function* (chunks: AsyncIterable<Buffer>) {
      yield number;
      yield* chunks;
      yield cipher.getAuthTag();
    },
    createWriteStream(path, { mode: 0o600, flush: true }),
  );
};

async function* linesOf(chunks: AsyncIterable<Buffer>): AsyncGenerator<string> {
  const decoder = new StringDecoder('utf8');
  let rest = '';
  for await (const chunk of chunks) {
    const [first = '', ...more] = decoder.write(chunk).split('\n');
    rest += first;
    for (const next of more) {
      yield rest;
      rest = next;
    }
  }
}

/** Throws at the end if the file is not what was written, and at the beginning if the key is the wrong one. */
export async function* readBackup(path: string, key: Uint8Array): AsyncGenerator<Line> {
  const file = await open(path);
  const { size } = await file.stat();
  const number = Buffer.alloc(NUMBER_BYTES);
  const seal = Buffer.alloc(SEAL_BYTES);
  const end = size - SEAL_BYTES - 1;
  try {
    if (end < NUMBER_BYTES) throw new Error('The file was cut off');
    await file.read(number, 0, NUMBER_BYTES, 0);
    await file.read(seal, 0, SEAL_BYTES, end + 1);
  } finally {
    await file.close();
  }
  const decipher = createDecipheriv(CIPHER, key, number).setAuthTag(seal);
  const unpacked = createGunzip();
  const done = pipeline(createReadStream(path, { start: NUMBER_BYTES, end }), decipher, unpacked);
  // The reader below hears of it, too; here it must not end the server.
  done.catch(() => {});
  for await (const line of linesOf(unpacked)) yield JSON.parse(line);
  await done;
}
