import { useEffect } from 'preact/hooks';

let leave: (() => void) | null = null;

/** One video plays at a time: starting one ends the one before, which hears of it through `onEnd`. */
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
