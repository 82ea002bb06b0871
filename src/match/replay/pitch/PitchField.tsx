import type { ComponentChildren, HTMLAttributes } from 'preact';
import styles from './PitchField.module.css';
import { PitchHorizontal } from './PitchHorizontal';

interface Props extends HTMLAttributes<HTMLDivElement> {
  children?: ComponentChildren;
}

/** The pitch from the side; its children are placed in percent of the field between the lines. */
export function PitchField({ class: className = '', children, ...others }: Props) {
  return (
    <div class={`${styles.field} ${className}`} {...others}>
      <PitchHorizontal />
      <div class={styles.play}>{children}</div>
    </div>
  );
}
