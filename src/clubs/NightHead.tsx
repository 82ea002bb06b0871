import type { ComponentChildren } from 'preact';
import { useRootMark } from '../core/ui/useRootMark';
import night from '../football/night.module.css';
import styles from './NightHead.module.css';

interface Props {
  /** Lies behind everything, up to the edge of the screen. */
  sky?: ComponentChildren;
  children: ComponentChildren;
}

/** The head of a club's or a player's page. It wears --club, and reaches up under the navigation. */
export function NightHead({ sky, children }: Props) {
  useRootMark('head', 'night');
  return (
    <header class={`${night.night} ${styles.head}`}>
      {sky}
      {children}
    </header>
  );
}
