import type { ComponentChildren } from 'preact';
import { useId, useLayoutEffect, useRef } from 'preact/hooks';

interface Props {
  /** Its name in the page. */
  name?: string;
  title: string;
  /** For screen readers, when the title doesn't say what the panel is. */
  label?: string;
  role?: 'dialog' | 'alertdialog';
  look?: string;
  children: ComponentChildren;
  /** Buttons that stay in sight. */
  foot: ComponentChildren;
}

/** The game's element counts its open dialogs: toasts make room for them. */
const countPanel = (by: 1 | -1, { dataset }: HTMLElement): void => {
  const open = Number(dataset.panels ?? 0) + by;
  if (open) dataset.panels = String(open);
  else delete dataset.panels;
};

/** A dialog over the game. Its first button gets the focus, and whatever had it before gets it back. */
export function Panel({ name, title, label, role = 'dialog', look, children, foot }: Props) {
  const panel = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLDivElement>(null);
  const titleId = useId();
  useLayoutEffect(() => {
    const before = document.activeElement;
    const root = panel.current!.closest<HTMLElement>('.dm-root');
    if (root) countPanel(1, root);
    panel.current?.querySelector<HTMLElement>('[data-first]')?.focus({ preventScroll: true });
    return () => {
      if (root) countPanel(-1, root);
      (before as HTMLElement | null)?.focus?.({ preventScroll: true });
    };
  }, []);
  // What doesn't fit can also be scrolled by keyboard.
  useLayoutEffect(() => {
    const text = body.current!;
    if (text.scrollHeight > text.clientHeight) text.tabIndex = 0;
    else text.removeAttribute('tabindex');
  });
  return (
    <div class="dm-overlay" data-ov={name}>
      {/* biome-ignore lint/a11y/useAriaPropsSupportedByRole: both of its roles are dialogs */}
      <div
        ref={panel}
        class={look ? `dm-panel ${look}` : 'dm-panel'}
        role={role}
        aria-modal="true"
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
      >
        <h2 id={titleId}>{title}</h2>
        <div ref={body} class="body">
          {children}
        </div>
        <div class="foot">{foot}</div>
      </div>
    </div>
  );
}
