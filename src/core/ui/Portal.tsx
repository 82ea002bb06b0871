import { type ComponentChildren, createPortal } from 'preact';

/** Draws its children at the end of the page, outside anything that would clip them. */
export function Portal({ children }: { children: ComponentChildren }) {
  return globalThis.document ? createPortal(children, document.body) : null;
}
