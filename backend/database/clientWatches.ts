import { createLastWindow } from './lastWindow';
import { nodeText } from './nodes';
import type { Message, Parcels } from './parcels';
import type { TreeStore } from './treeStore';
import type { Change } from './watches';
import {
  BadRequest,
  changeMessage,
  childrenMessage,
  type LastQuery,
  valueMessage,
  watchEndedText,
} from './wire';

type Steps = readonly string[];

interface ClientWatches {
  /** Sends the value, then every change of it. */
  start(steps: Steps, query: LastQuery | null): void;
  stop(steps: Steps, query: LastQuery | null): void;
  /** Ends the watches that fail the test, and tells the client so. */
  keepOnly(allowed: (steps: Steps) => boolean): void;
  stopAll(): void;
}

/** Each takes memory for as long as the line is open, and anybody can open thousands. A page has some dozens. */
const MAX_WATCHES = 250;
/** In steps: nothing that a page looks at lies deeper. */
const MAX_DEPTH = 12;

interface Watching {
  steps: Steps;
  query: LastQuery | null;
  stop(): void;
}

export const createClientWatches = (
  tree: TreeStore,
  parcels: Parcels,
  send: (message: Message) => void,
): ClientWatches => {
  const watching = new Map<string, Watching>();
  let lastSent: Change | null = null;

  /** A client watches the last children of a place once. Under a thousand tags, each change would go out as often. */
  const keyOf = (steps: Steps, query: LastQuery | null): string =>
    `${query ? 'last ' : ''}${steps.join('/')}`;

  const watchNode = (steps: Steps): (() => void) => {
    send(valueMessage(steps.join('/'), parcels.at(steps)));
    return tree.watch({
      steps,
      changed: change => {
        // Two watches, one above the other, hear of the same change; the client needs it once.
        if (change === lastSent) return;
        lastSent = change;
        send(changeMessage(change));
      },
    });
  };

  const watchLast = (steps: Steps, { last, tag }: LastQuery): (() => void) => {
    const path = steps.join('/');
    const window = createLastWindow(last, tree.node(steps));
    send(valueMessage(path, parcels.at(steps, { last, node: window.first }), tag));
    return tree.watch({
      steps,
      changed: change => {
        const news = window.changed(tree.node(steps), change.steps[steps.length]);
        if (!news) return;
        send(
          'all' in news
            ? valueMessage(path, nodeText(news.all), tag)
            : childrenMessage(path, news.children, tag),
        );
      },
    });
  };

  const stopOne = (key: string): void => {
    watching.get(key)?.stop();
    watching.delete(key);
  };

  return {
    start: (steps, query) => {
      const key = keyOf(steps, query);
      stopOne(key);
      if (steps.length > MAX_DEPTH) throw new BadRequest('Nothing can be heard that deep');
      if (watching.size >= MAX_WATCHES) throw new BadRequest('Too many listeners');
      const stop = query ? watchLast(steps, query) : watchNode(steps);
      watching.set(key, { steps, query, stop });
    },
    stop: (steps, query) => {
      const key = keyOf(steps, query);
      // A watch that has come since, under another tag, goes on.
      if (watching.get(key)?.query?.tag === query?.tag) stopOne(key);
    },
    keepOnly: allowed => {
      for (const [key, { steps, query }] of [...watching]) {
        if (allowed(steps)) continue;
        stopOne(key);
        send(watchEndedText(steps.join('/'), query));
      }
    },
    stopAll: () => {
      for (const key of [...watching.keys()]) stopOne(key);
    },
  };
};
