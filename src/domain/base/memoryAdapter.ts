import { readChildren } from './childrenOf';
import type { DbAdapter, OnError, OnValue, Stop } from './dbAdapter';
import {
  lastChildren,
  nodeAt,
  pathSteps,
  putNode,
  type TreeNode,
  toJson,
  toNode,
} from './jsonTree';

interface Watch {
  steps: string[];
  last?: number;
  onValue: OnValue;
  onError?: OnError;
  sent?: string;
}

export interface MemoryAdapter extends DbAdapter {
  /** Every write that was asked for, refused ones too, in order. */
  readonly writes: { path: string; value: unknown }[];
  /** Paths read with `get`, in order. */
  readonly reads: string[];
  /** From now on, writes to a path that passes the test are refused as the database refuses them. */
  refuse(test: (path: string, value: unknown) => boolean): void;
  /** The whole tree as JSON. */
  dump(): unknown;
}

export const permissionDenied = (): Error =>
  Object.assign(new Error('PERMISSION_DENIED: Permission denied'), { code: 'PERMISSION_DENIED' });

/** The database in memory, with the real one's semantics: what the stores are tested on. */
export const createMemoryAdapter = (initial: unknown = null, serverOffset = 0): MemoryAdapter => {
  let root: TreeNode | null = toNode(initial);
  let refused: (path: string, value: unknown) => boolean = () => false;
  const watches = new Set<Watch>();
  const writes: MemoryAdapter['writes'] = [];
  const reads: string[] = [];

  const stepsOf = (path: string): string[] => {
    const steps = pathSteps(path);
    if (!steps) throw new Error(`Invalid path: ${path}`);
    return steps;
  };

  const tell = (watch: Watch): void => {
    const node = nodeAt(root, watch.steps);
    const value = toJson(watch.last === undefined ? node : lastChildren(node, watch.last));
    const text = JSON.stringify(value);
    if (watch.sent === text) return;
    watch.sent = text;
    watch.onValue(value);
  };

  const write = (path: string, value: unknown): void => {
    writes.push({ path, value });
    const steps = stepsOf(path);
    const node = toNode(value);
    if (refused(path, value)) throw permissionDenied();
    root = putNode(root, steps, node);
    for (const watch of [...watches]) tell(watch);
  };

  const watchNode = (watch: Watch): Stop => {
    watches.add(watch);
    queueMicrotask(() => watches.has(watch) && tell(watch));
    return () => void watches.delete(watch);
  };

  const read = (path: string): unknown => toJson(nodeAt(root, stepsOf(path)));

  const transact: DbAdapter['transact'] = async (path, update) => {
    const next = update(read(path));
    if (next === undefined) return { committed: false, value: read(path) };
    write(path, next);
    return { committed: true, value: read(path) };
  };

  return {
    writes,
    reads,
    refuse: test => {
      refused = test;
    },
    dump: () => toJson(root),
    get: async path => {
      reads.push(path);
      return read(path);
    },
    set: async (path, value) => write(path, value),
    createIfAbsent: async (path, value) =>
      (await transact(path, current => (current === null ? value : undefined))).committed,
    transact,
    setPresence: async (path, on) => write(path, on),
    subscribe: (path, onValue, onError) => watchNode({ steps: stepsOf(path), onValue, onError }),
    subscribeLast: (path, last, onValue, onError) =>
      watchNode({ steps: stepsOf(path), last, onValue, onError }),
    subscribeChildren: (path, readChild, onChildren, onError) =>
      watchNode({
        steps: stepsOf(path),
        onValue: value => onChildren(readChildren(value, readChild)),
        onError,
      }),
    clockOffset: () => serverOffset,
    clockReady: async () => serverOffset,
    clockKnown: () => true,
  };
};
