interface Props {
  /** Says what is searched. */
  label: string;
  placeholder: string;
  value: string;
  onType(text: string): void;
  class?: string;
}

/** Narrows a list down with each letter. */
export function SearchField({ label, placeholder, value, onType, class: className = '' }: Props) {
  return (
    <input
      type="search"
      class={`input ${className}`.trim()}
      aria-label={label}
      placeholder={placeholder}
      value={value}
      onInput={event => onType(event.currentTarget.value)}
    />
  );
}
