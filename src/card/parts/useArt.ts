import { useEffect } from 'preact/hooks';
import { inTurn } from '../../core/loading/artTurns';
import { useRedraw } from '../../core/page/useRedraw';
import { isPictureData } from '../../domain/base/pictures';

/** Pictures that the browser has, or has tried to get: there is nothing more to wait for. */
const fetched = new Set<string>();

const fetchPicture = (src: string): Promise<unknown> => {
  const picture = new Image();
  picture.referrerPolicy = 'no-referrer';
  picture.src = src;
  return new Promise(resolve => {
    picture.onload = resolve;
    picture.onerror = resolve;
  });
};

const isHere = (src: string): boolean => fetched.has(src) || isPictureData(src);

/** The picture's address once it has had its turn on the line; null until then. */
export const useArt = (src: string | null | undefined): string | null => {
  const redraw = useRedraw();
  useEffect(() => {
    if (!src || isHere(src)) return;
    let isWanted = true;
    inTurn(async () => {
      if (!isWanted || isHere(src)) return;
      await fetchPicture(src);
      fetched.add(src);
    }).then(() => isWanted && redraw());
    return () => {
      isWanted = false;
    };
  }, [src]);
  return src && isHere(src) ? src : null;
};
