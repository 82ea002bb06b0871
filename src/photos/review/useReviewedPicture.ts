import { useEffect, useRef, useState } from 'preact/hooks';
import { autoCutout, classifyDataUrlBackground, isCuttableBackground } from '../cutout/autoCutout';
import type { BackgroundClass } from '../cutout/borderCut';
import { fileToStarImage } from '../imageFile';

interface Reviewed {
  /** What would be saved now; missing while it is being prepared. */
  picture?: string;
  background?: BackgroundClass | null;
  isCutting?: boolean;
  /** The picture before its background was removed automatically. */
  uncut?: { picture: string; background: BackgroundClass };
  error?: string;
}

/** The chosen file, small enough to store and, if wanted, without its background. */
export const useReviewedPicture = (file: Blob, cutOut: boolean) => {
  const [reviewed, setReviewed] = useState<Reviewed>({});
  /** The automatic cut is made only once, even if the picture is edited later. */
  const wasCut = useRef(false);

  useEffect(() => {
    let isShown = true;
    const show = (next: Reviewed): void => {
      if (isShown) setReviewed(next);
    };
    const prepare = async (): Promise<void> => {
      const picture = await fileToStarImage(file, false);
      show({ picture });
      const background = await classifyDataUrlBackground(picture);
      const cuts = cutOut && !wasCut.current && background && isCuttableBackground(background);
      show({ picture, background, isCutting: Boolean(cuts) });
      if (!cuts || !isShown) return;
      const cut = await autoCutout(picture, background).catch(() => null);
      if (!cut) return show({ picture, background });
      wasCut.current ||= isShown;
      show({ picture: cut, background: 'transparent', uncut: { picture, background } });
    };
    show({});
    prepare().catch((error: Error) => show({ error: error.message }));
    return () => {
      isShown = false;
    };
  }, [file]);

  return {
    ...reviewed,
    undoCut: () => reviewed.uncut && setReviewed(reviewed.uncut),
  };
};
