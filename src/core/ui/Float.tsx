import { type ComponentChildren, createPortal } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import styles from './Float.module.css';
import { noteChange, notePageMove } from './strayTap';
import { untouchedMs } from './touches';

/**
 * Whatever floats over the page is in one of two columns, at the top and at the foot of the screen, where things
 * stack by themselves. All styles know how much of the screen they take up, as `--top-space` and `--foot-space`.
 */
type Edge = 'top' | 'foot';

const columns = new Map<Edge, HTMLElement>();

/** The page never moves under a finger: it only makes way, or moves back, this long after the last touch. */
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
  const top = scrollY;
  const reserve = (height: number): void =>
    root.style.setProperty(name, height ? `${height}px` : '');
  reserve(space);
  if (edge === 'foot') {
    if (scrollY >= top) return;
    // Somebody at the end of the page would see all of it move down. It gets shorter after another touch.
    reserve(before);
    scrollTo({ top, behavior: 'instant' });
    addEventListener('pointerdown', () => tellSpace(edge, column), { once: true });
    return;
  }
  // If somebody has scrolled down, what they are reading stays in place while the page grows above it.
  if (scrollY <= Math.max(0, before - space)) notePageMove();
  else if (!CSS.supports('overflow-anchor: auto')) scrollBy(0, root.scrollHeight - length);
};

const openColumn = (edge: Edge): HTMLElement => {
  const column = document.createElement('div');
  column.className = `${styles.column} ${styles[edge]}`;
  column.dataset.floats = edge;
  document.body.append(column);
  let place = column.getBoundingClientRect();
  // Where something has appeared or gone, a tap may hit the wrong thing.
  const compare = (): void => {
    const before = place;
    place = column.getBoundingClientRect();
    if (place.height === before.height) return;
    noteChange(Math.min(before.top, place.top), Math.max(before.bottom, place.bottom));
  };
  // An observer of sizes alone would be too late: on a busy phone, the next tap can come before the next frame.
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
 * News belongs even over an open modal dialog. The browser puts a dialog over everything, and only what is inside
 * it can be touched, so the top column moves into the dialog for as long as that is open.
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

/** Opens a dialog below the news. Returns the way to close it. */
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
