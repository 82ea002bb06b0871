import { useEffect } from 'preact/hooks';

let leave: (() => void) | null = null;

/** One video plays at a time: who starts another one ends it, and is told by `onEnd` when the next begins. */
export const useStage = (isPlaying: boolean, onEnd?: () => void): void => {
  useEffect(() => {
    if (!isPlaying) return;
    const mine = (): void => onEnd?.();
    leave?.();
    leave = mine;
    return () => {
      if (leave === mine) leave = null;
    };
  }, [isPlaying]);
};
