import { readChildren } from '../../src/domain/base/childrenOf';
import type { DbAdapter, OnValue, Stop } from '../../src/domain/base/dbAdapter';
import {
  type Json,
  lastChildren,
  pathSteps,
  sortedKeys,
  TreeError,
  toJson,
  toNode,
} from '../../src/domain/base/jsonTree';
import type { Match } from '../../src/domain/match/match';
import { findMatch } from './findMatch';
import type { TreeStore } from './treeStore';

/** The server's own door to the tree: no access rules, and every write resolves when it is on the disk. */
export interface Database {
  read(path: string): Json;
  /** Names of the children, without reading them. */
  keys(path: string): string[];
  /** In whichever league it is played. Reads no other match. */
  match(id: string): Match | null;
  write(path: string, value: unknown): Promise<void>;
  /** Several places at once: nobody sees some of them without the others. */
  writeAll(values: Readonly<Record<string, unknown>>): Promise<void>;
  /** `update` gets the stored value and runs once; undefined leaves the node as it is. */
  transact(
    path: string,
    update: (current: Json) => unknown,
  ): Promise<{ committed: boolean; value: Json }>;
  /** Calls at once with the stored value, then after each change. */
  subscribe(path: string, onValue: OnValue): Stop;
  /**
   * Names the child of a node in which something has changed, and the field of that child; null when all of them may
   * have.
   */
  follow(path: string, onChild: (name: string | null, field: string | null) => void): Stop;
  /** The same in the form that the shared rules take. */
  adapter(): DbAdapter;
}

const stepsOf = (path: string): string[] => {
  const steps = pathSteps(path);
  if (!steps) throw new TreeError(`Invalid path: ${path}`);
  return steps;
};

export const createDatabase = (tree: TreeStore, clock: () => number): Database => {
  const read = (path: string): Json => toJson(tree.node(stepsOf(path)));

  const writeAll: Database['writeAll'] = async values => {
    await tree.put(
      Object.entries(values).map(([path, value]) => {
        const steps = stepsOf(path);
        return { steps, node: toNode(value, steps.length) };
      }),
    );
  };

  const write = (path: string, value: unknown): Promise<void> => writeAll({ [path]: value });

  const transact: Database['transact'] = async (path, update) => {
    const next = update(read(path));
    if (next === undefined) return { committed: false, value: read(path) };
    const safe = write(path, next);
    const value = read(path);
    await safe;
    return { committed: true, value };
  };

  const follow = (path: string, onValue: OnValue, last?: number): Stop => {
    const steps = stepsOf(path);
    const tell = (): void => {
      const node = tree.node(steps);
      onValue(toJson(last === undefined ? node : lastChildren(node, last)));
    };
    const stop = tree.watch({ steps, changed: tell });
    tell();
    return stop;
  };

  const clockOffset = (): number => clock() - Date.now();

  return {
    read,
    keys: path => {
      const node = tree.node(stepsOf(path));
      return node instanceof Map ? sortedKeys(node) : [];
    },
    match: id => findMatch(tree, id),
    write,
    writeAll,
    transact,
    subscribe: follow,
    follow: (path, onChild) => {
      const steps = stepsOf(path);
      return tree.watch({
        steps,
        changed: change => {
          const [name = null, field = null] = change.steps.slice(steps.length);
          onChild(name, field);
        },
      });
    },
    adapter: () => ({
      get: async path => read(path),
      set: write,
      createIfAbsent: async (path, value) =>
        (await transact(path, current => (current === null ? value : undefined))).committed,
      transact,
      setPresence: write,
      subscribe: (path, onValue) => follow(path, onValue),
      subscribeLast: (path, count, onValue) => follow(path, onValue, count),
      subscribeChildren: (path, readChild, onChildren) =>
        follow(path, value => onChildren(readChildren(value, readChild))),
      clockOffset,
      clockReady: async () => clockOffset(),
      clockKnown: () => true,
    }),
  };
};
