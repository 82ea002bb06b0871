import { nodeAt, type TreeNode } from '../../src/domain/base/jsonTree';
import { sameNode } from './nodes';

export interface Change {
  steps: readonly string[];
  before: TreeNode | null;
  after: TreeNode | null;
}

export interface Watch {
  steps: readonly string[];
  /** Gets what changed at the watched place or below it. */
  changed(change: Change): void;
}

interface Place {
  watches: Set<Watch>;
  below: Map<string, Place>;
}

export interface Watches {
  add(watch: Watch): () => void;
  tell(change: Change): void;
}

const newPlace = (): Place => ({ watches: new Set(), below: new Map() });

/**
 * Finds who has to hear of a change: the watches on its way down from the root, and those below it.
 * The cost follows the change and its watchers, not what else is stored.
 */
export const createWatches = (): Watches => {
  const top = newPlace();

  const remove = (place: Place, steps: readonly string[], watch: Watch): void => {
    const [step, ...rest] = steps;
    if (step === undefined) {
      place.watches.delete(watch);
      return;
    }
    const next = place.below.get(step);
    if (!next) return;
    remove(next, rest, watch);
    if (!next.watches.size && !next.below.size) place.below.delete(step);
  };

  const tellPlace = (place: Place, change: Change): void => {
    for (const watch of [...place.watches]) watch.changed(change);
  };

  const tellBelow = (place: Place, change: Change): void => {
    for (const [step, next] of [...place.below]) {
      const before = nodeAt(change.before, [step]);
      const after = nodeAt(change.after, [step]);
      if (sameNode(before, after)) continue;
      const part = { steps: [...change.steps, step], before, after };
      tellPlace(next, part);
      tellBelow(next, part);
    }
  };

  return {
    add: watch => {
      let place = top;
      for (const step of watch.steps) {
        const next = place.below.get(step) ?? newPlace();
        place.below.set(step, next);
        place = next;
      }
      place.watches.add(watch);
      return () => remove(top, watch.steps, watch);
    },
    tell: change => {
      let place: Place | undefined = top;
      tellPlace(top, change);
      for (const step of change.steps) {
        place = place.below.get(step);
        if (!place) return;
        tellPlace(place, change);
      }
      tellBelow(place, change);
    },
  };
};
