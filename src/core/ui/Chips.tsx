import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

interface Props<Value> {
  /** Names the group for a screen reader. */
  label: string;
  options: readonly (readonly [value: Value, text: ComponentChildren])[];
  value: Value;
  onChoose(value: NoInfer<Value>): void;
  disabled?: boolean;
  class?: string;
}

/**
 * One of many, in a row that scrolls if it is too long. The chosen one is in sight from the start. For a few that
 * always fit, there is `Choice`.
 */
export function Chips<Value extends string | number>(props: Props<Value>) {
  const { label, options, value, onChoose, disabled, class: className = '' } = props;
  const row = useRef<HTMLFieldSetElement>(null);
  useLayoutEffect(() => {
    const { left, width } = row.current!.getBoundingClientRect();
    const chip = row.current!.querySelector('[aria-pressed="true"]')?.getBoundingClientRect();
    if (chip) row.current!.scrollLeft += chip.left + chip.width / 2 - left - width / 2;
  }, []);
  return (
    <fieldset ref={row} class={`tabs ${className}`.trim()} aria-label={label}>
      {options.map(([option, text]) => (
        <button
          key={option}
          type="button"
          class="chip-btn"
          aria-pressed={option === value}
          disabled={disabled}
          onClick={() => onChoose(option)}
        >
          {text}
        </button>
      ))}
    </fieldset>
  );
}
