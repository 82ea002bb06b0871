import { createHash } from 'node:crypto';
import { copyFile, mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import type { Plugin } from 'vite';

const TEXT = /\.(css|html|js|json|svg|txt|wasm|webmanifest)$/;
/** Smaller ones gain nothing. */
const MIN_BYTES = 1024;
/** The best packing takes seconds, so a text that an earlier build had is not packed again. */
const KNOWN = 'node_modules/.cache/trovalo-packed';

const packText = async (path: string): Promise<void> => {
  const bytes = await readFile(path);
  if (bytes.length < MIN_BYTES) return;
  const known = join(KNOWN, createHash('sha256').update(bytes).digest('hex'));
  try {
    await copyFile(known, `${path}.br`);
  } catch {
    const packed = await promisify(brotliCompress)(bytes);
    await writeFile(`${path}.br`, packed);
    await writeFile(known, packed).catch(() => {});
  }
};

/** Beside each text of the built page lies a packed copy, for servers to send as it is. */
export const packTexts = (): Plugin => {
  let outDir = 'dist';
  return {
    name: 'pack-texts',
    apply: 'build',
    configResolved(config) {
      outDir = config.build.outDir;
    },
    closeBundle: {
      order: 'post',
      sequential: true,
      async handler(error) {
        if (error) return;
        await mkdir(KNOWN, { recursive: true });
        const files = await readdir(outDir, { recursive: true });
        const texts = files.filter(name => TEXT.test(name));
        await Promise.all(texts.map(name => packText(join(outDir, name))));
      },
    },
  };
};
