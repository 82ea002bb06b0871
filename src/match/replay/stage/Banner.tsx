import { clamp } from '../../../domain/base/clamp';
import styles from './ReplayStage.module.css';

const POPS_MS = 900;
const POP = { from: 0.4, over: 1.15, overAt: 0.6 };

/** It springs up, a little too large, and settles. */
const popAt = (since: number): number => {
  const part = clamp(since / POPS_MS, 0, 1);
  return part < POP.overAt
    ? POP.from + ((POP.over - POP.from) * part) / POP.overAt
    : POP.over - ((POP.over - 1) * (part - POP.overAt)) / (1 - POP.overAt);
};

/** What is painted on the grass once the ball is in. */
export type BannerWord = 'GOAL!' | 'OWN GOAL' | 'NO GOAL';

interface Props {
  word: BannerWord;
  /** Milliseconds since the ball went in. */
  since: number;
}

/** Painted on the grass: players run over the word, and it covers no face. */
export function Banner({ word, since }: Props) {
  return (
    <p
      class={`${styles.banner} ${word === 'GOAL!' ? '' : styles.own}`}
      style={{ transform: `scale(${popAt(since)})` }}
      aria-hidden="true"
    >
      {word}
    </p>
  );
}
