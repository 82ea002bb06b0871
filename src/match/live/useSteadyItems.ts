import { useRef } from 'preact/hooks';
import { sameJson } from '../../domain/sameJson';

/** A rebuilt list in which each entry that says the same is still the same object, so it isn't drawn again. */
export const useSteadyItems = <Item extends { key: string }>(items: readonly Item[]): Item[] => {
  const held = useRef<{ from: readonly Item[]; items: Item[]; byKey: Map<string, Item> } | null>(
    null,
  );
  if (held.current?.from !== items) {
    const before = held.current?.byKey;
    const steady = items.map(item => {
      const old = before?.get(item.key);
      return old && sameJson(old, item) ? old : item;
    });
    const byKey = new Map(steady.map(item => [item.key, item]));
    held.current = { from: items, items: steady, byKey };
  }
  return held.current!.items;
};
