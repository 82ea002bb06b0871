import { nodeAt, putNode, type TreeNode } from '../../src/domain/jsonTree';
import { openJournal, type Put } from './journal';
import { sameNode } from './nodes';
import { type Change, createWatches, type Watch } from './watches';

/** The tree itself: values at places, who watches them, and the file that keeps them. */
export interface TreeStore {
  node(steps: readonly string[]): TreeNode | null;
  /** Takes effect at once, for all puts together; resolves when it is safe on the disk. */
  put(puts: readonly Put[]): Promise<void>;
  watch(watch: Watch): () => void;
  close(): Promise<void>;
}

export const openTreeStore = async (folder: string): Promise<TreeStore> => {
  let root: TreeNode | null = null;
  const opened = await openJournal(folder, () => root);
  root = opened.root;
  const { journal } = opened;
  const watches = createWatches();

  return {
    node: steps => nodeAt(root, steps),
    put: puts => {
      const changes: Change[] = [];
      for (const { steps, node } of puts) {
        const before = nodeAt(root, steps);
        if (sameNode(before, node)) continue;
        root = putNode(root, steps, node);
        changes.push({ steps, before, after: node });
      }
      const safe = journal.append(changes.map(({ steps, after }) => ({ steps, node: after })));
      for (const change of changes) watches.tell(change);
      return safe;
    },
    watch: watches.add,
    close: journal.close,
  };
};
