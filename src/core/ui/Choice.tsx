interface Props<Value> {
  /** Names the group for a screen reader. */
  label: string;
  options: readonly (readonly [value: Value, label: string])[];
  value: Value;
  onChoose(value: NoInfer<Value>): void;
}

/** One of a few: the chosen one is filled. Every tap counts at once. */
export function Choice<Value extends string | number | boolean>(props: Props<Value>) {
  const { label, options, value, onChoose } = props;
  return (
    <fieldset class="segments" aria-label={label}>
      {options.map(([option, text]) => (
        <button
          key={String(option)}
          type="button"
          class="seg-btn"
          aria-pressed={option === value}
          onClick={() => onChoose(option)}
        >
          {text}
        </button>
      ))}
    </fieldset>
  );
}
