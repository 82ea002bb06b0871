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
  /** For screen readers, if the title alone says too little. */
  label?: string;
  /** For a dialog whose content already says what it is: the title is then only read out. */
  hideTitle?: boolean;
  /** Names what is closed, and puts a word on the button beside the small cross. */
  closeLabel?: string;
  /** The mood that the style sheet gives the dialog. */
  tone?: string;
  /** For a dialog with unsaved work: a link only leads away once the person has agreed. */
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
      // By now the dialog has left the page, and browsers only give the focus back before that.
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, []);

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keyboard closes it with Escape, through `cancel`.
    <dialog
      ref={ref}
      class={`dialog ${className}`}
      data-tone={tone}
      aria-label={label}
      aria-labelledby={label ? undefined : titleId}
      onCancel={event => {
        // A file chooser that was dismissed sends the same event, from inside.
        if (event.target !== event.currentTarget) return;
        event.preventDefault();
        closeTopmost();
      }}
      onClose={event => {
        // Browsers only let a page refuse Escape a few times, but a dialog that is still drawn must stay open.
        const dialog = event.currentTarget;
        if (dialog.isConnected && !dialog.open) openModal(dialog);
      }}
      onPointerDown={event => {
        pressed.current = event.target;
      }}
      onClick={({ target, currentTarget }) => {
        // Selecting text and letting go beside the dialog also counts as a click there.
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
