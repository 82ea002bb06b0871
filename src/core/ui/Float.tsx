import { type ComponentChildren, createPortal } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import styles from './Float.module.css';
import { noteChange } from './strayTap';
import { untouchedMs } from './touches';

/**
 * What floats over the page stands in one of two columns, one at each edge of the screen, where things stack by
 * themselves. All styles know how much of the screen is taken, as `--top-space` and `--foot-space`.
 */
type Edge = 'top' | 'foot';

const columns = new Map<Edge, HTMLElement>();

/** The page never moves under a finger: it makes way, and comes back, a moment after the last touch. */
const AFTER_TOUCH_MS = 1000;

const spaceOf = (column: HTMLElement): number => {
  const isEmpty = [...column.children].every(({ clientHeight }) => !clientHeight);
  return isEmpty ? 0 : column.offsetHeight;
};

const tellSpace = (edge: Edge, column: HTMLElement): void => {
  const left = AFTER_TOUCH_MS - untouchedMs();
  if (left > 0) {
    setTimeout(tellSpace, left, edge, column);
    return;
  }
  const root = document.documentElement;
  const name = `--${edge}-space`;
  const before = Number.parseFloat(root.style.getPropertyValue(name)) || 0;
  const space = spaceOf(column);
  if (space === before) return;
  const length = root.scrollHeight;
  root.style.setProperty(name, space ? `${space}px` : '');
  if (edge === 'foot') return;
  // Further down, what is being read stays in its place when the page grows above it.
  if (scrollY <= Math.max(0, before - space)) noteChange();
  else if (!CSS.supports('overflow-anchor: auto')) scrollBy(0, root.scrollHeight - length);
};

const openColumn = (edge: Edge): HTMLElement => {
  const column = document.createElement('div');
  column.className = `${styles.column} ${styles[edge]}`;
  column.dataset.floats = edge;
  document.body.append(column);
  let place = column.getBoundingClientRect();
  // Where something comes or goes, a tap meets something else.
  const compare = (): void => {
    const before = place;
    place = column.getBoundingClientRect();
    if (place.height === before.height) return;
    noteChange(Math.min(before.top, place.top), Math.max(before.bottom, place.bottom));
  };
  // On a busy phone, the next tap comes before the next picture.
  new MutationObserver(compare).observe(column, { childList: true, subtree: true });
  if (globalThis.ResizeObserver) {
    new ResizeObserver(() => {
      compare();
      tellSpace(edge, column);
    }).observe(column, { box: 'border-box' });
  }
  columns.set(edge, column);
  return column;
};

/**
 * News belongs over an open modal dialog, too. The browser puts a dialog over everything and lets only what is
 * in it be seen and touched, so the upper column moves in for as long as the dialog is open.
 */
const followDialogs = (): void => {
  const column = columns.get('top');
  if (!column) return;
  const dialog = [...document.querySelectorAll('dialog:modal')].at(-1);
  const home = dialog ?? document.body;
  if (column.parentElement === home) return;
  column.popover = null;
  home.append(column);
  if (!dialog) return;
  column.popover = 'manual';
  column.showPopover?.();
};

/** Opens a dialog under the news. Answers how to close it. */
export const openModal = (dialog: HTMLDialogElement): (() => void) => {
  dialog.showModal();
  followDialogs();
  return () => {
    dialog.close();
    followDialogs();
  };
};

interface Props {
  at: Edge;
  children: ComponentChildren;
}

/** Draws its children in the column at that edge. An empty one takes no room. */
export function Float({ at, children }: Props) {
  useLayoutEffect(followDialogs, []);
  return createPortal(children, columns.get(at) ?? openColumn(at));
}
