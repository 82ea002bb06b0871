import type { ComponentChildren } from 'preact';

interface Props {
  icon?: string;
  title?: string;
  text?: string;
  /** A failure is read out at once; an empty list is not. */
  failed?: boolean;
  onRetry?(): void;
  /** What the person can do about it. */
  children?: ComponentChildren;
}

/** An empty list or a failed one, with a word of help. */
export function Notice({ icon, title, text, failed, onRetry, children }: Props) {
  return (
    <div class="notice" role={failed ? 'alert' : undefined}>
      {icon && (
        <span class="notice-icon" aria-hidden="true">
          {icon}
        </span>
      )}
      {title && <h3>{title}</h3>}
      {text && <p>{text}</p>}
      {onRetry && (
        <button type="button" class="btn" onClick={onRetry}>
          Retry
        </button>
      )}
      {children}
    </div>
  );
}
