/*
 * Narrows the feed to the entries that one filter keeps, judging them only by `kind` and `tier`
 * and leaving their order as it is.
 */
import type { FeedItem } from './mergeFeed';

type Keeps = (item: Pick<FeedItem, 'kind' | 'tier'>) => boolean;

const ofKind =
  (...kinds: readonly string[]): Keeps =>
  ({ kind }) =>
    kinds.includes(kind);

export const FEED_FILTERS = [
  ['all', 'All', () => true],
  ['key', 'Key', ({ tier }) => tier !== 'minor'],
  ['goals', 'Goals', ofKind('goal', 'pen', 'og')],
  ['cards', 'Cards', ofKind('yellow', 'red')],
  ['subs', 'Subs', ofKind('sub')],
] as const satisfies readonly (readonly [id: string, label: string, keeps: Keeps])[];

export type FeedFilter = (typeof FEED_FILTERS)[number][0];

export const filterFeed = <Item extends Pick<FeedItem, 'kind' | 'tier'>>(
  items: readonly Item[],
  id: string,
): readonly Item[] => {
  // An unknown id falls back to the first row, so the row that keeps everything has to stay first.
  const [, , keeps] = FEED_FILTERS.find(([filter]) => filter === id) ?? FEED_FILTERS[0];
  return items.filter(keeps);
};
