import { createCodeTries } from '../base/tries';
import { isOwner, type Person } from './caller';
import type { TreeStore } from './treeStore';

/** Whoever knows the code of a friends' league sees who is in it and may join, so nobody may find one by trying. */
export interface LeagueCodes {
  /** Whether this person has to wait before they ask about a place. A league that there isn't counts as a wrong code. */
  mustWait(person: Person | null, steps: readonly string[]): boolean;
}

export const createLeagueCodes = (
  tree: Pick<TreeStore, 'node'>,
  clock: () => number,
): LeagueCodes => {
  const codeTries = createCodeTries(clock);
  return {
    mustWait: (person, [root, kind, code]) => {
      if (root !== 'app_data' || kind !== 'friendleagues' || !code) return false;
      if (!person || isOwner(person)) return false;
      const league = [root, kind, code];
      if (tree.node([...league, 'members', person.name]) !== null) return false;
      if (codeTries.mustWait(person.name)) return true;
      if (tree.node(league) === null) codeTries.wrong(person.name);
      return false;
    },
  };
};
