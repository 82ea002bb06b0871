import { afterAnswers } from '../line/line';

/**
 * When things load, from the first moment on. What people see first waits for nothing; everything else waits for:
 * 1. the first picture (`afterFirstPicture`): the page shows what the person came for;
 * 2. the first news (`afterFirstNews`): the page's first requests have been answered;
 * 3. a quiet moment (`quietMoment`, `preloadWhenIdle`): the processor has nothing to do either;
 * 4. a pause between touches (`untouchedFor`): for large files, which would hold up whatever the next tap needs;
 * 5. somebody who wants it (`lazyPage`, `onDemand`): pages, studios, decoders, and the stores behind them.
 */

/** The longest that anything waits for the first picture, ms. */
const PATIENCE_MS = 1500;
/** Longest wait for a quiet moment after that, ms. */
const IDLE_LIMIT_MS = 2000;

let show = (): void => {};
const shown = new Promise<void>(done => {
  show = done;
  setTimeout(done, PATIENCE_MS);
});

/** Call this when the page shows what the person came for. */
export const firstPictureStands = (): void => {
  requestAnimationFrame(() => setTimeout(show));
};

/** For whatever would compete with the first picture for the line and the processor. */
export const afterFirstPicture = (): Promise<void> => shown;

/** For decoration: live data comes first. */
const afterFirstNews = (): Promise<void> => shown.then(afterAnswers);

/** For things that nobody misses in the first few seconds. */
export const quietMoment = async (): Promise<void> => {
  await afterFirstNews();
  // Some browsers can't tell when they are idle.
  if (!('requestIdleCallback' in globalThis)) return;
  await new Promise(done => requestIdleCallback(done, { timeout: IDLE_LIMIT_MS }));
};
