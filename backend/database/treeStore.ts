import { nodeAt, putNode, type TreeNode } from '../../src/domain/base/jsonTree';
import { openJournal } from './journal';
import type { Put } from './journalLines';
import { nodeSize, sameNode } from './nodes';
import { type Change, createWatches, type Watch } from './watches';

/** The tree itself: values at places, who watches them, and the file that keeps them. */
export interface TreeStore {
  node(steps: readonly string[]): TreeNode | null;
  /** Bytes that everything takes in memory. */
  size(): number;
  /**
   * Takes effect at once, for all puts together, and resolves when it is safe on the disk. What the disk
   * refuses is taken back, and throws. `allows` judges each put on top of the ones before it; when it refuses
   * one, none of them happens and the answer is false.
   */
  put(puts: readonly Put[], allows?: (put: Put) => boolean): Promise<boolean>;
  watch(watch: Watch): () => void;
  close(): Promise<void>;
}

/** Where a put will show: at its own place, or further up, where a single value stands in its way. */
const placeOfChange = (root: TreeNode | null, steps: readonly string[]): readonly string[] => {
  let node = root;
  for (const [depth, step] of steps.entries()) {
    if (node === null) return steps;
    if (!(node instanceof Map)) return steps.slice(0, depth);
    node = node.get(step) ?? null;
  }
  return steps;
};

export const openTreeStore = async (folder: string): Promise<TreeStore> => {
  let root: TreeNode | null = null;
  const opened = await openJournal(folder, () => root);
  root = opened.root;
  const { journal } = opened;
  let size = nodeSize(root);
  const watches = createWatches();

  const change = ({ steps, node }: Put): Change | null => {
    const place = node === null ? steps : placeOfChange(root, steps);
    const before = nodeAt(root, place);
    if (sameNode(nodeAt(root, steps), node)) return null;
    root = putNode(root, steps, node);
    const after = nodeAt(root, place);
    size += nodeSize(after) - nodeSize(before);
    return { steps: place, before, after };
  };

  const undo = (changes: readonly Change[], grown: number): void => {
    for (const { steps, before } of changes.toReversed()) root = putNode(root, steps, before);
    size -= grown;
  };

  return {
    node: steps => nodeAt(root, steps),
    size: () => size,
    put: async (puts, allows = () => true) => {
      const changes: Change[] = [];
      const sizeBefore = size;
      let isAllowed = false;
      try {
        isAllowed = puts.every(put => {
          if (!allows(put)) return false;
          const changed = change(put);
          if (changed) changes.push(changed);
          return true;
        });
      } finally {
        if (!isAllowed) undo(changes, size - sizeBefore);
      }
      if (!isAllowed) return false;
      const grown = size - sizeBefore;
      const stored = changes.map(({ steps, after }) => ({ steps, node: after }));
      const safe = journal.append(stored, () => {
        undo(changes, grown);
        for (const { steps, before, after } of changes.toReversed()) {
          watches.tell({ steps, before: after, after: before });
        }
      });
      for (const made of changes) watches.tell(made);
      await safe;
      return true;
    },
    watch: watches.add,
    close: journal.close,
  };
};
