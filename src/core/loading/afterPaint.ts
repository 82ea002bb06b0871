/** A page in the background doesn't paint, so there it runs after this time, ms. */
const PATIENCE_MS = 300;

/** For everything that a touch sets off, except its response on the screen: that comes first. */
export const afterPaint = (run: () => void): void => {
  let isDone = false;
  const runOnce = (): void => {
    if (isDone) return;
    isDone = true;
    run();
  };
  requestAnimationFrame(() => setTimeout(runOnce));
  setTimeout(runOnce, PATIENCE_MS);
};
