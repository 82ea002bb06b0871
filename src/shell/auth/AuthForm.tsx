import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';

interface FormProps {
  class?: string;
  onSubmit(): void;
  children: ComponentChildren;
}

/** A form that checks its fields itself, in place of the browser, and never leaves the page. */
export function AuthForm({ class: className = '', onSubmit, children }: FormProps) {
  const latest = useRef(onSubmit);
  latest.current = onSubmit;
  return (
    <form
      class={`auth-form ${className}`}
      noValidate
      onSubmit={event => {
        event.preventDefault();
        // A password manager fills in the fields and submits at once, before they have been read.
        queueMicrotask(() => latest.current());
      }}
    >
      {children}
    </form>
  );
}

export function SubmitButton({ isBusy, label }: { isBusy: boolean; label: string }) {
  return (
    <button type="submit" class="btn primary wide" disabled={isBusy}>
      {isBusy ? 'Please wait…' : label}
    </button>
  );
}
