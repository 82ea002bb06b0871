import type { RefCallback } from 'preact';

/** A reference that keeps an element in a list for as long as it is in the page. */
export const enter =
  <Key>(list: Map<Key, HTMLElement>, key: Key): RefCallback<HTMLElement> =>
  element => {
    if (element) list.set(key, element);
    else list.delete(key);
  };
