import { toNode } from '../../src/domain/jsonTree';
import type { Put } from './journal';
import { fillServerValues } from './serverValues';
import type { TreeStore } from './treeStore';
import { stepsOf } from './wire';

export interface LeftWrite {
  path: string;
  value: unknown;
}

/** Writes that clients leave with the server for the moment when their connection ends. */
export interface LeftWrites {
  add(session: string, writes: readonly LeftWrite[]): Promise<void>;
  /** Takes back what was left for a path and below it. */
  cancel(session: string, path: string): Promise<void>;
  happen(session: string): Promise<void>;
}

/** What a client's write puts into the tree if it happens at this moment. */
export const putOf = (tree: TreeStore, { path, value }: LeftWrite, now: number): Put => {
  const steps = stepsOf(path);
  return { steps, node: toNode(fillServerValues(value, tree.node(steps), now), steps.length) };
};

/** They are stored too, so that they still happen when the server itself was torn away. */
const STORE = ['server_private', 'leftwrites'];

const isBelow = (path: string, top: string): boolean => `${path}/`.startsWith(`${top}/`);

export const openLeftWrites = async (tree: TreeStore, clock: () => number): Promise<LeftWrites> => {
  const left = new Map<string, readonly LeftWrite[]>();

  const keep = (session: string, writes: readonly LeftWrite[]): Promise<void> => {
    if (writes.length) left.set(session, writes);
    else left.delete(session);
    const node = writes.length ? JSON.stringify(writes) : null;
    return tree.put([{ steps: [...STORE, session], node }]);
  };

  const without = (session: string, path: string): LeftWrite[] =>
    (left.get(session) ?? []).filter(write => !isBelow(write.path, path));

  const happen: LeftWrites['happen'] = async session => {
    const writes = left.get(session);
    if (!writes) return;
    left.delete(session);
    const puts = writes.map(write => putOf(tree, write, clock()));
    await tree.put([...puts, { steps: [...STORE, session], node: null }]);
  };

  const stored = tree.node(STORE);
  for (const [session, writes] of stored instanceof Map ? [...stored] : []) {
    left.set(session, JSON.parse(String(writes)) as LeftWrite[]);
    await happen(session);
  }

  return {
    add: async (session, writes) => {
      for (const { path } of writes) left.set(session, without(session, path));
      await keep(session, [...(left.get(session) ?? []), ...writes]);
    },
    cancel: async (session, path) => {
      if (left.has(session)) await keep(session, without(session, path));
    },
    happen,
  };
};
