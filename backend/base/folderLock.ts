import { createHash } from 'node:crypto';
import { mkdir, realpath, rm } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';

/**
 * Where the folder's lock can be, best place first. It is a socket: unlike a lock file, it says by itself whether its
 * maker still lives.
 */
const lockPaths = async (folder: string): Promise<string[]> => {
  const path = await realpath(folder);
  const name = `trovalo-${createHash('sha1').update(path).digest('hex').slice(0, 16)}`;
  if (process.platform === 'win32') return [`\\\\.\\pipe\\${name}`];
  // Every program finds the folder itself, but not every disk takes a socket. The way from here is short enough for one.
  return [relative(process.cwd(), join(path, 'lock')), join(tmpdir(), `${name}.lock`)];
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

const hold = async (path: string): Promise<() => Promise<void>> => {
  await rm(path, { force: true }).catch(() => {});
  const lock = createServer(socket => socket.destroy());
  await new Promise<void>((resolve, reject) => {
    lock.once('error', reject);
    lock.listen(path, resolve);
  });
  lock.unref();
  return () => new Promise(resolve => lock.close(() => resolve()));
};

/** Two programs that write into one data folder would ruin it. Answers how to let go of it. */
export const lockFolder = async (folder: string): Promise<() => Promise<void>> => {
  await mkdir(folder, { recursive: true });
  const paths = await lockPaths(folder);
  for (const path of paths) {
    if (await isHeld(path))
      throw new Error(`Another Trovalo already uses the data in ${folder}. Stop it first.`);
  }
  return hold(paths[0]!).catch(() => hold(paths.at(-1)!));
};
