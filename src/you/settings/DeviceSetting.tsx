import { useState } from 'preact/hooks';
import { Choice } from '../../core/ui/Choice';
import styles from './settings.module.css';

interface Props<Value> {
  title: string;
  text: string;
  options: readonly (readonly [value: Value, label: string])[];
  read(): Value;
  write(value: Value): unknown;
}

/** One choice that belongs to this device. */
export function DeviceSetting<Value extends string>(props: Props<Value>) {
  const { title, text, options, read, write } = props;
  const [value, show] = useState(read);
  return (
    <div class={`${styles.part} ${styles.choice}`}>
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
      <p>{text}</p>
    </div>
  );
}
