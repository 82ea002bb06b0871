import { randomBytes } from 'node:crypto';
import { readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const KEY_BYTES = 32;

/** A secret for signing, by default all tokens: made at the first start, and readable by this user alone. */
export const loadSigningKey = async (folder: string, name = 'signing.key'): Promise<Uint8Array> => {
  const path = join(folder, name);
  const stored = await readFile(path).catch(() => null);
  if (stored?.length === KEY_BYTES) return stored;
  const key = randomBytes(KEY_BYTES);
  // Written aside first: a crash must not leave half a key.
  await writeFile(`${path}.new`, key, { mode: 0o600 });
  await rename(`${path}.new`, path);
  return key;
};
