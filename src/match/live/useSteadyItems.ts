import { useRef } from 'preact/hooks';
import { keepSame } from '../../domain/base/keepSame';

/** A rebuilt list in which each entry that says the same is still the same object, so it isn't drawn again. */
export const useSteadyItems = <Item extends { key: string }>(items: readonly Item[]): Item[] => {
  const held = useRef<{ from: readonly Item[]; items: Item[] }>({ from: [], items: [] });
  if (held.current.from !== items) {
    held.current = { from: items, items: keepSame(held.current.items, items, ({ key }) => key) };
  }
  return held.current.items;
};
