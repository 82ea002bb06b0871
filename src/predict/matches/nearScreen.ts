import { liveWatcher, type OnNear } from '../../core/ui/liveWatcher';

/** Two screens to either side: a quick thumb doesn't outrun it. */
const MARGIN = '200% 0px';

/** Changes that were not told yet. One is told in each frame, so that no frame takes long. */
const waiting = new Map<Element, { tell(): void; place: DOMRectReadOnly }>();
let isTelling = false;

const distanceToMiddle = ({ top, bottom }: DOMRectReadOnly): number =>
  Math.abs(top + bottom - window.innerHeight);

const tellNearest = (): void => {
  isTelling = waiting.size > 0;
  if (!isTelling) return;
  requestAnimationFrame(tellNearest);
  const [element, { tell }] = [...waiting].reduce((nearest, next) =>
    distanceToMiddle(next[1].place) < distanceToMiddle(nearest[1].place) ? next : nearest,
  );
  waiting.delete(element);
  tell();
};

/** Tells, card by card, when an element comes near the screen or leaves it; `isNear` is its state at the start. */
export const watchNear = (element: Element, onNear: OnNear, isNear = false): (() => void) => {
  let told = isNear;
  const onChange: OnNear = (isNow, place) => {
    waiting.delete(element);
    if (isNow === told) return;
    const tell = (): void => {
      told = isNow;
      onNear(isNow, place);
    };
    waiting.set(element, { tell, place });
    if (!isTelling) {
      isTelling = true;
      requestAnimationFrame(tellNearest);
    }
  };
  const stop = liveWatcher.watch(element, onChange, MARGIN);
  return () => {
    waiting.delete(element);
    stop();
  };
};
