import type { Access } from './access';
import type { Amounts } from './amounts';
import type { Person } from './caller';
import { createClientWrites } from './clientWrites';
import type { LeagueCodes } from './leagueCodes';
import type { LeftWrites } from './leftWrites';
import type { TreeStore } from './treeStore';

interface World {
  tree: TreeStore;
  access: Access;
  amounts: Amounts;
  leagueCodes: LeagueCodes;
  leftWrites: LeftWrites;
  clock(): number;
}

/** Whether a phone of this person would be let write that. It takes the whole way of a write, but for the last step. */
export type RehearseWrite = (person: Person, path: string, value: unknown) => Promise<boolean>;

export const createRehearsal =
  (world: World): RehearseWrite =>
  async (person, path, value) => {
    const { put } = createClientWrites({
      ...world,
      // Judged as ever, and not stored: nobody sees it, and nothing has to be taken away.
      tree: { ...world.tree, put: async (puts, allows = () => true) => puts.every(allows) },
      store: () => null,
      session: '',
      caller: () => ({ ...person, round: 0, until: Number.POSITIVE_INFINITY }),
    });
    return (await put({ p: path, d: value })).s === 'ok';
  };
