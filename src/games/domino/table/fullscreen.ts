/** Fills the whole screen with the page, or gives it back. A browser may refuse. */
export const fullscreen = (): void => {
  const change = document.fullscreenElement
    ? document.exitFullscreen?.()
    : document.documentElement.requestFullscreen?.();
  change?.catch(() => {});
};
