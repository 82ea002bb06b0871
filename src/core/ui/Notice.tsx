import type { ComponentChildren } from 'preact';

interface Props {
  icon?: string;
  title?: string;
  text?: string;
  /** What the person can do about it. */
  children?: ComponentChildren;
}

/** An empty list, with a word of help. */
export function Notice({ icon, title, text, children }: Props) {
  return (
    <div class="notice">
      {icon && (
        <span class="notice-icon" aria-hidden="true">
          {icon}
        </span>
      )}
      {title && <h3>{title}</h3>}
      {text && <p>{text}</p>}
      {children}
    </div>
  );
}
