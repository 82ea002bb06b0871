/** What kind of device and window the page runs in. */

const pageAgent = (): string => globalThis.navigator?.userAgent ?? '';
const pageTouchPoints = (): number => globalThis.navigator?.maxTouchPoints ?? 0;

export const isIos = (userAgent = pageAgent(), touchPoints = pageTouchPoints()): boolean =>
  /iPad|iPhone|iPod/.test(userAgent) ||
  // An iPad calls itself a Mac, but no Mac has a touch screen.
  (userAgent.includes('Macintosh') && (userAgent.includes('Mobile') || touchPoints > 1));

export const isAndroid = (userAgent = pageAgent()): boolean => userAgent.includes('Android');

/** Whether the page was opened from the home screen, like an app. */
export const isStandalone = (win: Window = window): boolean => {
  try {
    const { standalone } = win.navigator as Navigator & { standalone?: boolean };
    return standalone === true || win.matchMedia('(display-mode: standalone)').matches;
  } catch {
    return false;
  }
};
