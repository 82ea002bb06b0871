import { readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { generateVAPIDKeys, type VapidKeys } from 'web-push';
import { isRecord } from '../../src/domain/base/isRecord';

const readKeys = async (path: string): Promise<VapidKeys | null> => {
  const text = await readFile(path, 'utf8').catch(error => {
    // A new pair would silence every phone, so only a missing file makes way for one.
    if (error.code === 'ENOENT') return null;
    throw error;
  });
  if (text === null) return null;
  try {
    const keys: unknown = JSON.parse(text);
    if (isRecord(keys) && keys.publicKey && keys.privateKey) return keys as unknown as VapidKeys;
  } catch {}
  throw new Error(
    `The keys for alerts in ${path} are damaged. Put back a copy of that file, or delete it: then each phone has to turn its alerts on again.`,
  );
};

/** The pair by which push services know this server: made at the first start, and kept for good. */
export const loadPushKeys = async (folder: string): Promise<VapidKeys> => {
  const path = join(folder, 'push.keys');
  const stored = await readKeys(path);
  if (stored) return stored;
  const keys = generateVAPIDKeys();
  // Written aside first: a crash must not leave half a key.
  await writeFile(`${path}.new`, JSON.stringify(keys), { mode: 0o600 });
  await rename(`${path}.new`, path);
  return keys;
};
