import { useEffect, useState } from 'preact/hooks';
import { afterPaint } from '../../../../core/loading/afterPaint';

/** False in a component's first picture, true from the next on: for what a slow phone could not draw in one go. */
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
