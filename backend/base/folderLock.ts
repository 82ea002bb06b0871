import { createHash } from 'node:crypto';
import { mkdir, realpath, rm } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** A socket named after the folder: unlike a lock file, it says by itself whether its maker still lives. */
const lockPath = async (folder: string): Promise<string> => {
  const name = createHash('sha1')
    .update(await realpath(folder))
    .digest('hex')
    .slice(0, 16);
  return process.platform === 'win32'
    ? `\\\\.\\pipe\\trovalo-${name}`
    : join(tmpdir(), `trovalo-${name}.lock`);
};

const isHeld = (path: string): Promise<boolean> =>
  new Promise(resolve => {
    const socket = connect(path);
    socket.once('connect', () => {
      socket.destroy();
      resolve(true);
    });
    socket.once('error', () => resolve(false));
  });

/** Two programs that write into one data folder would ruin it. Answers how to let go of it. */
export const lockFolder = async (folder: string): Promise<() => Promise<void>> => {
  await mkdir(folder, { recursive: true });
  const path = await lockPath(folder);
  if (await isHeld(path))
    throw new Error(`Another Trovalo already uses the data in ${folder}. Stop it first.`);
  await rm(path, { force: true }).catch(() => {});
  const lock = createServer(socket => socket.destroy());
  await new Promise<void>((resolve, reject) => {
    lock.once('error', reject);
    lock.listen(path, resolve);
  });
  lock.unref();
  return () => new Promise(resolve => lock.close(() => resolve()));
};
