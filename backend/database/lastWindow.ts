import {
  compareKeys,
  lastChildren,
  type TreeBranch,
  type TreeNode,
} from '../../src/domain/base/jsonTree';

/** What a watcher of the last children has to be told: some of them changed, or take them all anew. */
type WindowNews =
  { all: TreeNode | null } | { children: ReadonlyMap<string, TreeNode | null> } | null;

const highestOutside = (branch: TreeBranch, inside: ReadonlySet<string>): string | undefined => {
  let highest: string | undefined;
  for (const key of branch.keys()) {
    if (inside.has(key)) continue;
    if (highest === undefined || compareKeys(key, highest) > 0) highest = key;
  }
  return highest;
};

/** Follows the `count` children with the highest keys through the changes of their node. */
export const createLastWindow = (count: number, start: TreeNode | null) => {
  let keys = new Set<string>();

  const restart = (node: TreeNode | null): TreeNode | null => {
    const last = lastChildren(node, count);
    keys = new Set(last instanceof Map ? last.keys() : []);
    return last;
  };

  const childChanged = (node: TreeBranch, key: string): WindowNews => {
    const child = node.get(key) ?? null;
    const news = new Map<string, TreeNode | null>([[key, child]]);
    if (child === null) {
      if (!keys.delete(key)) return null;
      const next = highestOutside(node, keys);
      if (next !== undefined) {
        keys.add(next);
        news.set(next, node.get(next)!);
      }
      return { children: news };
    }
    if (keys.has(key)) return { children: news };
    keys.add(key);
    if (keys.size <= count) return { children: news };
    const lowest = [...keys].sort(compareKeys)[0]!;
    keys.delete(lowest);
    if (lowest === key) return null;
    news.set(lowest, null);
    return { children: news };
  };

  return {
    first: restart(start),
    /** `key` names the child that changed; without it the whole node did. */
    changed: (node: TreeNode | null, key?: string): WindowNews =>
      key !== undefined && node instanceof Map && keys.size
        ? childChanged(node, key)
        : { all: restart(node) },
  };
};
