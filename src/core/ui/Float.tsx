import { type ComponentChildren, createPortal } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import styles from './Float.module.css';
import { noteChange } from './strayTap';

/**
 * What floats over the page stands in one of two columns, one at each edge of the screen, where things stack by
 * themselves. All styles know how much of the screen is taken, as `--top-space` and `--foot-space`.
 */
type Edge = 'top' | 'foot';

const columns = new Map<Edge, HTMLElement>();

/** The page never moves under a finger: it makes way a moment after the touch. */
const AFTER_TOUCH_MS = 250;

const tellSpace = (edge: Edge, column: HTMLElement): void => {
  const root = document.documentElement;
  if (root.matches(':active')) {
    setTimeout(tellSpace, AFTER_TOUCH_MS, edge, column);
    return;
  }
  const isEmpty = [...column.children].every(({ clientHeight }) => !clientHeight);
  const space = isEmpty ? '' : `${column.offsetHeight}px`;
  const before = root.scrollHeight;
  root.style.setProperty(`--${edge}-space`, space);
  // Some browsers don't keep what is being read in its place when the page grows above it.
  if (edge === 'top' && scrollY > 0 && !CSS.supports('overflow-anchor: auto')) {
    scrollBy(0, root.scrollHeight - before);
  }
};

const openColumn = (edge: Edge): HTMLElement => {
  const column = document.createElement('div');
  column.className = `${styles.column} ${styles[edge]}`;
  column.dataset.floats = edge;
  document.body.append(column);
  if (globalThis.ResizeObserver) {
    let place = column.getBoundingClientRect();
    new ResizeObserver(() => {
      const before = place;
      place = column.getBoundingClientRect();
      // At its top the page moves with what floats there. The first call comes without any change.
      if (place.height !== before.height) {
        noteChange(edge === 'top' ? 0 : Math.min(before.top, place.top));
      }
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
