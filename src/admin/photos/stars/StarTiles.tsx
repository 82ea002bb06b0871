import { useState } from 'preact/hooks';
import { cutoutCache } from '../../../effects/pictures/cutoutCache';
import { MoreBelow } from '../../ui/MoreBelow';
import { StarTile } from './StarTile';
import styles from './StarTile.module.css';
import type { StarCase } from './starCases';

/** This many are drawn at first, and as many again each time the end comes near. */
const STEP = 8;

interface Props {
  cases: readonly StarCase[];
  onOpen(id: string): void;
}

/** The clubs that are waiting for their turn. */
export function StarTiles({ cases, onOpen }: Props) {
  const [drawn, draw] = useState(STEP);
  return (
    <>
      <ul class={styles.tiles} aria-label="More clubs">
        {cases.slice(0, drawn).map(one => {
          const photo = one.shown?.photo;
          return (
            <StarTile
              key={one.club.id}
              one={one}
              photo={photo && (cutoutCache.get(photo) ?? photo)}
              onOpen={onOpen}
            />
          );
        })}
      </ul>
      {cases.length > drawn && <MoreBelow key={drawn} onNear={() => draw(drawn + STEP)} />}
    </>
  );
}
