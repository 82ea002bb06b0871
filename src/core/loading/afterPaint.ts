/** A page in the background paints nothing; then this long is enough, ms. */
const PATIENCE_MS = 300;

/** For all that a touch sets going but its answer on the screen: that comes first. */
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
