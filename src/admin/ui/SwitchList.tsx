import type { ComponentChildren } from 'preact';
import styles from './SwitchList.module.css';

/** Things that are on or off, each with its button on the thumb's side. */
export function SwitchList({ label, children }: { label: string; children: ComponentChildren }) {
  return (
    <ul class={styles.switches} aria-label={label}>
      {children}
    </ul>
  );
}

interface RowProps {
  name: string;
  state: string;
  isOff: boolean;
  /** The button. */
  children: ComponentChildren;
}

export function SwitchRow({ name, state, isOff, children }: RowProps) {
  return (
    <li data-off={isOff ? '' : undefined}>
      <b>{name}</b>
      <span class="small">{state}</span>
      {children}
    </li>
  );
}
