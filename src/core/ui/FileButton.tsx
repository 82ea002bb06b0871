import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';

interface Props {
  /** Says which file is meant, in case several buttons have the same text. */
  label: string;
  /** As in a file input, such as "image/*". */
  accept: string;
  disabled?: boolean;
  class?: string;
  onChoose(file: File): void;
  children: ComponentChildren;
}

/** A button that asks for a file. Files that are dropped or pasted near it arrive in the same way. */
export function FileButton(props: Props) {
  const { label, accept, disabled, class: className = 'btn', onChoose, children } = props;
  const chooser = useRef<HTMLInputElement>(null);
  return (
    <>
      <button
        type="button"
        class={className}
        disabled={disabled}
        onClick={() => chooser.current!.click()}
      >
        {children}
      </button>
      <input
        ref={chooser}
        type="file"
        hidden
        {...{ accept, disabled }}
        aria-label={label}
        onChange={({ currentTarget }) => {
          const [file] = currentTarget.files ?? [];
          // So that the same file can be chosen again.
          currentTarget.value = '';
          if (file) onChoose(file);
        }}
      />
    </>
  );
}
