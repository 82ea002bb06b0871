/**
 * A window's listeners hear of "Back" and of links in the order in which they came, and whoever keeps a page open
 * must be the first. So its place is taken at the start, long before there is a window to close.
 */

let hear = (_: Event): void => {};

for (const move of ['popstate', 'hashchange']) {
  globalThis.window?.addEventListener(move, event => hear(event));
}

export const hearFirst = (listener: (event: Event) => void): void => {
  hear = listener;
};

// Later, the history's length also counts the entries that "Back" has left.
if (globalThis.history?.length === 1) {
  history.replaceState({ ...history.state, isFirst: true }, '');
}
