import type { ComponentChildren } from 'preact';
import { useEffect, useId, useRef } from 'preact/hooks';

interface Props {
  title: ComponentChildren;
  onClose(): void;
  children: ComponentChildren;
  class?: string;
  /** Left out when the dialog's own content says what it is. */
  hideTitle?: boolean;
  /** The mood that the style sheet dresses it in. */
  tone?: string;
}

/**
 * A modal dialog on the browser's own element, which keeps the focus inside,
 * closes on Escape and gives the focus back.
 */
export function Dialog(props: Props) {
  const { title, onClose, children, class: className = '', hideTitle, tone } = props;
  const ref = useRef<HTMLDialogElement>(null);
  const titleId = useId();

  useEffect(() => {
    const dialog = ref.current;
    dialog?.showModal();
    return () => dialog?.close();
  }, []);

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape is the keyboard's way, through `cancel`.
    <dialog
      ref={ref}
      class={`dialog ${className}`}
      data-tone={tone}
      aria-labelledby={titleId}
      onCancel={event => {
        event.preventDefault();
        onClose();
      }}
      onClick={event => event.target === event.currentTarget && onClose()}
    >
      <header class="dialog-head">
        <h2 id={titleId} class={hideTitle ? 'visually-hidden' : ''}>
          {title}
        </h2>
        <button type="button" class="icon-btn" aria-label="Close" onClick={onClose}>
          ✕
        </button>
      </header>
      <div class="dialog-body">{children}</div>
    </dialog>
  );
}
