import type { ComponentChildren } from 'preact';
import { Skeleton } from '../../core/ui/Skeleton';
import styles from './Tile.module.css';

interface Props {
  name: string;
  isChosen: boolean;
  onTap(): void;
  /** The crest or the face. */
  children: ComponentChildren;
}

/** A club or a player to choose. */
export function Tile({ name, isChosen, onTap, children }: Props) {
  return (
    <button type="button" class={styles.tile} aria-pressed={isChosen} onClick={onTap}>
      <span aria-hidden="true">{children}</span>
      {name}
    </button>
  );
}

const ROWS = Array<number>(8).fill(88);

export function WaitingTiles({ label }: { label: string }) {
  return (
    <div class={styles.waiting}>
      <Skeleton blocks={ROWS} label={label} />
    </div>
  );
}
