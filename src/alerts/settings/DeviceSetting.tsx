import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Choice } from '../../core/ui/Choice';
import styles from './settings.module.css';

interface Props<Value> {
  title: string;
  text?: string;
  options: readonly (readonly [value: Value, label: string])[];
  read(): Value;
  write(value: Value): unknown;
  children?: ComponentChildren;
}

/** One choice that belongs to this device. */
export function DeviceSetting<Value extends string | boolean>(props: Props<Value>) {
  const { title, text, options, read, write, children } = props;
  const [value, show] = useState(read);
  return (
    <div class={styles.switch}>
      <h3>{title}</h3>
      <Choice
        label={title}
        options={options}
        value={value}
        onChoose={chosen => {
          write(chosen);
          show(() => chosen);
        }}
      />
      {text && <p>{text}</p>}
      {children}
    </div>
  );
}
