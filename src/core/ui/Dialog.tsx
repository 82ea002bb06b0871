import type { ComponentChildren } from 'preact';
import { useEffect, useId, useRef } from 'preact/hooks';
import { openModal } from './Float';
import { noteChange } from './strayTap';
import { closeTopmost, useBackCloses } from './useBackCloses';

interface Props {
  title: ComponentChildren;
  onClose(): void;
  children: ComponentChildren;
  class?: string;
  /** For screen readers, where the title alone says too little. */
  label?: string;
  /** Left out when the dialog's own content says what it is. */
  hideTitle?: boolean;
  /** Says what is closed, on a button with a word in place of the small cross. */
  closeLabel?: string;
  /** The mood that the style sheet dresses it in. */
  tone?: string;
  /** For one with unsaved work: a link leads away only once somebody has said so. */
  onLink?: ((follow: () => void) => void) | null;
}

/**
 * A modal dialog on the browser's own element, which keeps the focus inside,
 * closes on Escape and on "Back", and gives the focus back.
 */
export function Dialog(props: Props) {
  const {
    title,
    onClose,
    children,
    class: className = '',
    label,
    hideTitle,
    closeLabel,
    tone,
    onLink,
  } = props;
  const ref = useRef<HTMLDialogElement>(null);
  const pressed = useRef<EventTarget | null>(null);
  const titleId = useId();
  useBackCloses(onClose, { onLink });

  useEffect(() => {
    const before = document.activeElement;
    const close = openModal(ref.current!);
    return () => {
      close();
      noteChange();
      // The dialog is out of the page by now, and browsers give the focus back only while it is in it.
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, []);

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape is the keyboard's way, through `cancel`.
    <dialog
      ref={ref}
      class={`dialog ${className}`}
      data-tone={tone}
      aria-label={label}
      aria-labelledby={label ? undefined : titleId}
      onCancel={event => {
        // A file chooser that was put away says the same, from inside.
        if (event.target !== event.currentTarget) return;
        event.preventDefault();
        closeTopmost();
      }}
      onClose={event => {
        // A browser lets only so many Escapes be refused; what is still drawn must still be seen.
        const dialog = event.currentTarget;
        if (dialog.isConnected && !dialog.open) openModal(dialog);
      }}
      onPointerDown={event => {
        pressed.current = event.target;
      }}
      onClick={({ target, currentTarget }) => {
        // A text selection that ends beside the dialog is a click there too.
        if (target === currentTarget && pressed.current === currentTarget) onClose();
      }}
    >
      <header class="dialog-head">
        <h2 id={titleId} class={hideTitle ? 'visually-hidden' : ''}>
          {title}
        </h2>
        <button
          type="button"
          class={closeLabel ? 'btn small' : 'icon-btn'}
          aria-label={closeLabel ?? 'Close'}
          onClick={onClose}
        >
          {closeLabel ? '✕ Close' : '✕'}
        </button>
      </header>
      <div class="dialog-body">{children}</div>
    </dialog>
  );
}
