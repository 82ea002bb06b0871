import type { ComponentChildren } from 'preact';
import { useEffect, useId, useRef } from 'preact/hooks';

interface Props {
  label: string;
  name: string;
  type?: 'email' | 'password';
  /** What the browser may fill in. */
  autocomplete: string;
  value: string;
  onType(value: string): void;
  /** What is wrong with this field. */
  error?: string;
  /** A word of help that appears while typing. */
  children?: ComponentChildren;
}

/** A field with its name above, and below it whatever there is to say about it. */
export function AuthField(props: Props) {
  const { label, name, type, autocomplete, value, onType, error, children } = props;
  const id = useId();
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    if (error) field.current?.focus();
  }, [error]);

  return (
    <div class="auth-field">
      <label class="field" for={id}>
        {label}
      </label>
      <input
        ref={field}
        id={id}
        class="input"
        name={name}
        // The field's types accept only one particular kind.
        type={(type ?? 'text') as 'text'}
        autocomplete={autocomplete}
        autocapitalize="none"
        spellcheck={false}
        value={value}
        aria-invalid={error ? true : undefined}
        aria-describedby={error || children ? `${id}-note` : undefined}
        onInput={event => onType(event.currentTarget.value)}
      />
      {(error || children) && (
        <div id={`${id}-note`} class="auth-note">
          {error ? (
            <p class="error-text" role="alert">
              {error}
            </p>
          ) : (
            children
          )}
        </div>
      )}
    </div>
  );
}
