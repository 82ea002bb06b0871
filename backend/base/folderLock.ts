import { createHash } from 'node:crypto';
import { mkdir, realpath, rm, rmdir } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { setTimeout } from 'node:timers/promises';

/** Longer addresses are cut off, and could then belong to another folder. */
const LONGEST_ADDRESS = 100;
const LONGEST_TURN_MS = 5000;
const LOOK_AGAIN_MS = 20;
/** What the system says about a socket that is busy, or another user's. Any other error means that nobody has one. */
const TAKEN = ['EAGAIN', 'EACCES'];

/**
 * Where the folder's lock can be, best place first. It is a socket: unlike a lock file, it shows by itself whether its
 * owner is still running.
 */
const lockPaths = async (folder: string): Promise<string[]> => {
  const path = await realpath(folder);
  const name = `trovalo-${createHash('sha1').update(path).digest('hex').slice(0, 16)}`;
  if (process.platform === 'win32') return [`\\\\.\\pipe\\${name}`];
  // Every program finds the folder itself, but not every disk takes a socket.
  const inside = join(path, 'lock');
  return [relative(process.cwd(), inside), inside, join(tmpdir(), `${name}.lock`)].filter(
    address => Buffer.byteLength(address) <= LONGEST_ADDRESS,
  );
};

const isHeld = (path: string): Promise<boolean> =>
  new Promise(resolve => {
    const socket = connect(path);
    socket.once('connect', () => {
      socket.destroy();
      resolve(true);
    });
    socket.once('error', ({ code = '' }: NodeJS.ErrnoException) => resolve(TAKEN.includes(code)));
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

/** Two servers that start at once would both find the folder free: so only one at a time looks, and takes it. */
const inTurn = async <T>(folder: string, work: () => Promise<T>): Promise<T> => {
  const turn = join(folder, 'lock.turn');
  const isMine = (): Promise<boolean> =>
    mkdir(turn).then(
      () => true,
      (error: NodeJS.ErrnoException) => {
        if (error.code === 'EEXIST') return false;
        throw error;
      },
    );
  // Nobody needs this long: whoever had the turn must have been killed.
  const end = performance.now() + LONGEST_TURN_MS;
  while (!(await isMine()) && performance.now() < end) await setTimeout(LOOK_AGAIN_MS);
  try {
    return await work();
  } finally {
    await rmdir(turn).catch(() => {});
  }
};

/** Two programs that write into one data folder would ruin it. Answers how to release it. */
export const lockFolder = async (folder: string): Promise<() => Promise<void>> => {
  await mkdir(folder, { recursive: true });
  const paths = await lockPaths(folder);
  return inTurn(folder, async () => {
    for (const path of paths) {
      if (await isHeld(path))
        throw new Error(`Another Trovalo already uses the data in ${folder}. Stop it first.`);
    }
    return hold(paths[0]!).catch(() => hold(paths.at(-1)!));
  });
};
