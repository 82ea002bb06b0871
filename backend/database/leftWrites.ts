import { toNode } from '../../src/domain/base/jsonTree';
import { MAX_PHOTO_CHARS } from '../../src/domain/people/profile';
import type { Access } from './access';
import type { Person } from './caller';
import type { Put } from './journalLines';
import { fillServerValues } from './serverValues';
import type { TreeStore } from './treeStore';
import { stepsOf } from './wire';

export interface LeftWrite {
  path: string;
  value: unknown;
  /** Who left it, and whose rights it needs when it happens. */
  by: Person | null;
}

/** Writes that clients leave with the server for the moment when their connection ends. */
export interface LeftWrites {
  /** False when one of them may not be left. */
  add(session: string, writes: readonly LeftWrite[]): Promise<boolean>;
  /** Takes back what was left for a path and below it. */
  cancel(session: string, path: string): Promise<void>;
  happen(session: string): Promise<void>;
}

/** What a client's write puts into the tree if it happens at this moment. */
export const putOf = (
  tree: TreeStore,
  { path, value }: Pick<LeftWrite, 'path' | 'value'>,
  now: number,
): Put => {
  const steps = stepsOf(path);
  return { steps, node: toNode(fillServerValues(value, tree.node(steps), now), steps.length) };
};

/**
 * Where a client may leave a value, and how long it may be, in characters: presence at a table, the seats of the demo
 * game, and the person's own picture, which the app's check replaces for a moment. Anywhere else it may only delete.
 */
const PLACES = [
  ['game_domino/presence/', 1000],
  ['app_data/games/demo/', 1000],
  ['app_data/profileblobs/', MAX_PHOTO_CHARS + 1000],
] as const;
const MOST = 20;

/** They are stored too, so that they still happen when the server itself was torn away. */
const STORE = ['server_private', 'leftwrites'];

const isBelow = (path: string, top: string): boolean => `${path}/`.startsWith(`${top}/`);

export const openLeftWrites = async (
  tree: TreeStore,
  access: Pick<Access, 'mayWrite'>,
  clock: () => number,
): Promise<LeftWrites> => {
  const left = new Map<string, readonly LeftWrite[]>();

  const keep = async (session: string, writes: readonly LeftWrite[]): Promise<void> => {
    if (writes.length) left.set(session, writes);
    else left.delete(session);
    const node = writes.length ? JSON.stringify(writes) : null;
    await tree.put([{ steps: [...STORE, session], node }]);
  };

  const without = (session: string, path: string): LeftWrite[] =>
    (left.get(session) ?? []).filter(write => !isBelow(write.path, path));

  const mayHappen = ({ by }: LeftWrite, { steps, node }: Put): boolean =>
    access.mayWrite(by, steps, node);

  const isForThen = (write: LeftWrite): boolean =>
    write.value === null ||
    PLACES.some(
      ([place, longest]) => write.path.startsWith(place) && JSON.stringify(write).length <= longest,
    );

  const mayBeLeft = (write: LeftWrite): boolean =>
    isForThen(write) && mayHappen(write, putOf(tree, write, clock()));

  const happen: LeftWrites['happen'] = async session => {
    const writes = left.get(session);
    if (!writes) return;
    left.delete(session);
    const puts = writes.flatMap(write => {
      const put = putOf(tree, write, clock());
      // Rights and rules may have changed since it was left.
      return mayHappen(write, put) ? [put] : [];
    });
    await tree.put([...puts, { steps: [...STORE, session], node: null }]);
  };

  const stored = tree.node(STORE);
  for (const [session, writes] of stored instanceof Map ? [...stored] : []) {
    left.set(session, JSON.parse(String(writes)) as LeftWrite[]);
    await happen(session);
  }

  return {
    add: async (session, writes) => {
      if (!writes.every(mayBeLeft)) return false;
      const kept = writes.reduce<readonly LeftWrite[]>(
        (others, { path }) => others.filter(other => !isBelow(other.path, path)),
        left.get(session) ?? [],
      );
      if (kept.length + writes.length > MOST) return false;
      await keep(session, [...kept, ...writes]);
      return true;
    },
    cancel: async (session, path) => {
      if (left.has(session)) await keep(session, without(session, path));
    },
    happen,
  };
};
