import { copyFile, type FileHandle, mkdir, open, readFile, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { putNode, type TreeNode, toNode } from '../../src/domain/jsonTree';
import { nodeText } from './nodes';

/** A new value at one place of the tree. */
export interface Put {
  steps: readonly string[];
  node: TreeNode | null;
}

export interface Journal {
  /** Resolves when the changes, and all that were handed in before them, lie on the disk. */
  append(puts: readonly Put[]): Promise<void>;
  close(): Promise<void>;
}

const FILE = 'tree.journal';
const LINE_END = 10;
const MB = 1024 * 1024;
/** The file is written anew when it has outgrown its last fresh copy this much. */
const GROWTH = 2;
const GROWTH_FREE = 16 * MB;
/** A fresh copy holds one line for each node this deep: small lines, quickly read. */
const SNAPSHOT_DEPTH = 3;
const SNAPSHOT_CHUNK = MB;

/** One line: path and value of each put. All of them count, or, torn in the middle, none. */
const lineOf = (puts: readonly Put[]): string =>
  `[${puts.map(({ steps, node }) => `${JSON.stringify(steps.join('/'))},${nodeText(node)}`).join(',')}]\n`;

const readLine = (line: string): Put[] => {
  const fields = JSON.parse(line) as unknown[];
  const puts: Put[] = [];
  for (let place = 0; place < fields.length; place += 2) {
    const steps = String(fields[place]).split('/').filter(Boolean);
    puts.push({ steps, node: toNode(fields[place + 1]) });
  }
  return puts;
};

function* snapshotLines(node: TreeNode | null, steps: readonly string[] = []): Generator<string> {
  if (node instanceof Map && steps.length < SNAPSHOT_DEPTH) {
    for (const [key, child] of [...node]) yield* snapshotLines(child, [...steps, key]);
  } else if (node !== null) {
    yield lineOf([{ steps, node }]);
  }
}

const syncFolder = async (folder: string): Promise<void> => {
  // Some systems can't open a folder; there the rename has to do.
  const handle = await open(folder, 'r').catch(() => null);
  await handle?.sync().catch(() => {});
  await handle?.close();
};

/** Reads the tree back. What a crash left half written at the end is cut off. */
const load = async (path: string): Promise<TreeNode | null> => {
  const bytes = await readFile(path).catch(error => {
    if (error.code === 'ENOENT') return Buffer.alloc(0);
    throw error;
  });
  let root: TreeNode | null = null;
  let start = 0;
  let unreadable = 0;
  for (let end = bytes.indexOf(LINE_END); end >= 0; end = bytes.indexOf(LINE_END, start)) {
    try {
      for (const { steps, node } of readLine(bytes.toString('utf8', start, end))) {
        root = putNode(root, steps, node);
      }
    } catch {
      unreadable += 1;
    }
    start = end + 1;
  }
  if (unreadable) {
    const copy = `${path}.damaged-${Date.now()}`;
    await copyFile(path, copy);
    console.warn(`${unreadable} damaged lines were skipped; the file as found is kept as ${copy}`);
  }
  if (start < bytes.length) {
    const file = await open(path, 'r+');
    await file.truncate(start);
    await file.close();
  }
  return root;
};

/**
 * Keeps the tree in one file: a full copy, followed by every change since. Changes that come in while
 * the disk is busy share one trip to it.
 */
export const openJournal = async (
  folder: string,
  currentRoot: () => TreeNode | null,
): Promise<{ journal: Journal; root: TreeNode | null }> => {
  await mkdir(folder, { recursive: true });
  const path = join(folder, FILE);
  const freshPath = `${path}.new`;
  await rm(freshPath, { force: true });
  const root = await load(path);

  let file: FileHandle = await open(path, 'a');
  await syncFolder(folder);
  let { size } = await file.stat();
  let freshSize = 0;
  let waiting: { line: string; done(): void; failed(error: unknown): void }[] = [];
  let writing: Promise<void> | null = null;
  /** While a fresh copy is being written: the changes that it may have missed. */
  let missed: string[] | null = null;
  let renewing: Promise<void> | null = null;
  let closed = false;

  const writeWaiting = async (): Promise<void> => {
    const batch = waiting;
    waiting = [];
    const text = batch.map(({ line }) => line).join('');
    try {
      if (text) {
        await file.appendFile(text);
        await file.datasync();
        size += Buffer.byteLength(text);
        missed?.push(text);
      }
      for (const { done } of batch) done();
    } catch (error) {
      // A half-written line would spoil the next one.
      await file.truncate(size).catch(() => {});
      for (const { failed } of batch) failed(error);
    }
  };

  const startWriting = (): void => {
    writing ??= (async () => {
      while (waiting.length) await writeWaiting();
      writing = null;
      if (!closed && !renewing && size > freshSize * GROWTH + GROWTH_FREE) {
        renewing = renew()
          .catch(error => console.error('The journal could not be shortened:', error))
          .finally(() => {
            renewing = null;
          });
      }
    })();
  };

  /** Takes the writer's place for a moment, so that no change falls between the two files. */
  const alone = async (work: () => Promise<void>): Promise<void> => {
    while (writing) await writing;
    writing = work().finally(() => {
      writing = null;
      if (waiting.length) startWriting();
    });
    await writing;
  };

  // Changes may arrive while the copy is written; repeating them after it leads to the same tree.
  const renew = async (): Promise<void> => {
    missed = [];
    await rm(freshPath, { force: true });
    const fresh = await open(freshPath, 'a');
    try {
      let chunk = '';
      for (const line of snapshotLines(currentRoot())) {
        chunk += line;
        if (chunk.length < SNAPSHOT_CHUNK) continue;
        await fresh.appendFile(chunk);
        chunk = '';
      }
      await fresh.appendFile(chunk);
      await fresh.datasync();
      await alone(async () => {
        await fresh.appendFile((missed ?? []).join(''));
        await fresh.datasync();
        await rename(freshPath, path);
        await syncFolder(folder);
        const old = file;
        file = fresh;
        size = (await fresh.stat()).size;
        freshSize = size;
        await old.close();
      });
    } catch (error) {
      if (file !== fresh) await fresh.close();
      throw error;
    } finally {
      missed = null;
    }
  };

  return {
    root,
    journal: {
      append: puts =>
        new Promise((done, failed) => {
          if (closed) return failed(new Error('The database is closed'));
          waiting.push({ line: puts.length ? lineOf(puts) : '', done, failed });
          startWriting();
        }),
      close: async () => {
        closed = true;
        await renewing;
        while (writing) await writing;
        await file.close();
      },
    },
  };
};
