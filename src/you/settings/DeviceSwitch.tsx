import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Toggle } from '../notifications/Toggle';
import styles from './settings.module.css';

interface Props {
  title: string;
  text?: string;
  read(): boolean;
  write(on: boolean): unknown;
  children?: ComponentChildren;
}

/** One thing that this device does or leaves alone. */
export function DeviceSwitch({ title, text, read, write, children }: Props) {
  const [isOn, show] = useState(read);
  return (
    <div class={styles.part}>
      <Toggle
        label={title}
        hint={text}
        isOn={isOn}
        onToggle={on => {
          write(on);
          show(on);
        }}
      />
      {children}
    </div>
  );
}
