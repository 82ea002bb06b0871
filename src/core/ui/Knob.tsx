import type { ComponentChildren } from 'preact';
import styles from './Knob.module.css';

interface Props {
  text: string;
  /** For screen readers, if the text alone says too little. */
  label?: string;
  value: number;
  min: number;
  max: number;
  step: number;
  onChange(value: number): void;
  /** Called once with the value, when the slider is let go. */
  onSettle?(value: number): void;
  /** Shown after the slider: the value as people read it. */
  children?: ComponentChildren;
}

/** A slider with its name and its value on one line. */
export function Knob(props: Props) {
  const { text, label = text, value, min, max, step, onChange, onSettle, children } = props;
  return (
    <label class={styles.knob}>
      {text}
      <input
        class="slider"
        type="range"
        aria-label={label}
        {...{ min, max, step, value }}
        style={{ '--part': `${((value - min) / (max - min)) * 100}%` }}
        onInput={event => onChange(event.currentTarget.valueAsNumber)}
        onChange={event => onSettle?.(event.currentTarget.valueAsNumber)}
      />
      <span class={`${styles.value} numbers`}>{children}</span>
    </label>
  );
}
