/** Longest time for which anything waits for the first picture, ms. */
const PATIENCE_MS = 1500;

let show = (): void => {};
const shown = new Promise<void>(done => {
  show = done;
  setTimeout(done, PATIENCE_MS);
});

/** The page shows what the person came for. */
export const firstPictureStands = (): void => {
  requestAnimationFrame(() => setTimeout(show));
};

/** For what would take the line and the processor from the first picture. */
export const afterFirstPicture = (): Promise<void> => shown;
