import { chmod, type FileHandle, mkdir, open, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { TreeNode } from '../../src/domain/base/jsonTree';
import { lineOf, loadJournal, type Put, snapshotLines } from './journalLines';

interface Journal {
  /**
   * Resolves when the changes, and all that were handed in before them, lie on the disk. When the disk
   * refuses them, everything that is not on it yet fails too, and is taken back with `undo`, last first.
   */
  append(puts: readonly Put[], undo: () => void): Promise<void>;
  close(): Promise<void>;
}

interface Waiting {
  line: string;
  undo(): void;
  done(): void;
  failed(error: unknown): void;
}

export const JOURNAL = 'tree.journal';
/** Accounts and their password hashes lie in it. */
const OWNER_ONLY = 0o600;
const MB = 1024 * 1024;
/** The file is written anew when it has outgrown its last fresh copy this much. */
const GROWTH = 2;
const GROWTH_FREE = 16 * MB;
const SNAPSHOT_CHUNK = MB;

const syncFolder = async (folder: string): Promise<void> => {
  // Some systems can't open a folder; there the rename has to do.
  const handle = await open(folder, 'r').catch(() => null);
  await handle?.sync().catch(() => {});
  await handle?.close();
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
  const path = join(folder, JOURNAL);
  const freshPath = `${path}.new`;
  await rm(freshPath, { force: true });
  let file: FileHandle = await open(path, 'a', OWNER_ONLY);
  // Earlier versions left it open to everybody on the machine.
  await chmod(path, OWNER_ONLY);
  const { root, isDamaged } = await loadJournal(path);
  await syncFolder(folder);
  let { size } = await file.stat();
  let freshSize = 0;
  let waiting: Waiting[] = [];
  let writing: Promise<void> | null = null;
  /** Half a line may stand at the end. */
  let isTorn = false;
  let refusals = 0;
  /** While a fresh copy is being written: the changes that it may have missed. */
  let missed: string[] | null = null;
  let renewing: Promise<void> | null = null;
  let closed = false;

  const cutBack = async (): Promise<void> => {
    await file.truncate(size);
    isTorn = false;
  };

  const writeWaiting = async (): Promise<void> => {
    const batch = waiting;
    waiting = [];
    const text = batch.map(({ line }) => line).join('');
    try {
      if (text) {
        if (isTorn) await cutBack();
        isTorn = true;
        await file.appendFile(text);
        await file.datasync();
        isTorn = false;
        size += Buffer.byteLength(text);
        missed?.push(text);
      }
      for (const { done } of batch) done();
    } catch (error) {
      refusals += 1;
      // What came in since stands on values that were never stored.
      const lost = [...batch, ...waiting];
      waiting = [];
      for (const { undo } of lost.toReversed()) undo();
      for (const { failed } of lost) failed(error);
      await cutBack().catch(() => {});
    }
  };

  const startWriting = (): void => {
    writing ??= (async () => {
      while (waiting.length) await writeWaiting();
      writing = null;
      if (!closed && !renewing && size > freshSize * GROWTH + GROWTH_FREE) {
        renewing = renew()
          .catch(error => {
            console.error('The journal could not be shortened:', error);
            // Not again with every write, but when it has grown some more.
            freshSize = size / GROWTH;
          })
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
  const renew = async (tree = currentRoot()): Promise<void> => {
    missed = [];
    const refusalsBefore = refusals;
    await rm(freshPath, { force: true });
    const fresh = await open(freshPath, 'a', OWNER_ONLY);
    try {
      let chunk = '';
      for (const line of snapshotLines(tree)) {
        chunk += line;
        if (chunk.length < SNAPSHOT_CHUNK) continue;
        await fresh.appendFile(chunk);
        chunk = '';
      }
      await fresh.appendFile(chunk);
      await fresh.datasync();
      await alone(async () => {
        if (refusals > refusalsBefore) throw new Error('The copy may hold what the disk refused');
        for (const text of missed ?? []) await fresh.appendFile(text);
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
      if (file !== fresh) {
        await fresh.close();
        await rm(freshPath, { force: true });
      }
      throw error;
    } finally {
      missed = null;
    }
  };

  // Without its damaged lines the file is read in peace the next time.
  if (isDamaged) {
    await renew(root).catch(error => console.error('The damaged lines stay for now:', error));
  }

  return {
    root,
    journal: {
      append: (puts, undo) =>
        new Promise((done, failed) => {
          if (closed) {
            undo();
            return failed(new Error('The database is closed'));
          }
          waiting.push({ line: puts.length ? lineOf(puts) : '', undo, done, failed });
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
