import { clamp } from '../../domain/base/clamp';
import type { Level } from './Level';
import styles from './ThinBar.module.css';

const FULL = 100;

interface Props {
  percent: number;
  /** Without a level, the bar has the accent colour. */
  level?: Level;
}

/** How full something is. The figure is beside it in words, so screen readers skip the bar. */
export function ThinBar({ percent, level }: Props) {
  return (
    <span class={styles.bar} data-level={level} aria-hidden="true">
      <i style={{ width: `${clamp(percent, 0, FULL)}%` }} />
    </span>
  );
}
