import { useEffect, useState } from 'preact/hooks';
import { afterPaint } from '../../../../core/loading/afterPaint';

/** False in a component's first frame, true from the next one on: for what a slow phone can't draw in one go. */
export const useNextPicture = (): boolean => {
  const [isNext, setNext] = useState(false);
  useEffect(() => {
    let isGone = false;
    afterPaint(() => {
      if (!isGone) setNext(true);
    });
    return () => {
      isGone = true;
    };
  }, []);
  return isNext;
};
