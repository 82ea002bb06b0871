import { afterAnswers } from '../line/line';

/** Longest time for which anything waits for the first picture, ms. */
const PATIENCE_MS = 1500;
/** Longest wait for a quiet moment after that, ms. */
const IDLE_LIMIT_MS = 2000;

let show = (): void => {};
const shown = new Promise<void>(done => {
  show = done;
  setTimeout(done, PATIENCE_MS);
});

/** To be called when the page shows what the person came for. */
export const firstPictureStands = (): void => {
  requestAnimationFrame(() => setTimeout(show));
};

/** For what would take the line and the processor from the first picture. */
export const afterFirstPicture = (): Promise<void> => shown;

/** For what only looks good: the living data comes first. */
export const afterFirstNews = (): Promise<void> => shown.then(afterAnswers);

/** For what nobody misses in the first seconds. */
export const quietMoment = async (): Promise<void> => {
  await afterFirstNews();
  // Some browsers don't tell.
  if (!('requestIdleCallback' in globalThis)) return;
  await new Promise(done => requestIdleCallback(done, { timeout: IDLE_LIMIT_MS }));
};
