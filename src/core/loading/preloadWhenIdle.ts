import { afterAnswers } from '../line/line';

export interface Preloadable {
  preload?(): Promise<void>;
}

const IDLE_TIMEOUT_MS = 4000;
const NO_IDLE_DELAY_MS = 1500;

type IdleWindow = Window & { requestIdleCallback?: Window['requestIdleCallback'] };

/** Loads the pages one after another while the browser has nothing else to do. Returns the way to stop. */
export const preloadWhenIdle = (
  pages: readonly Preloadable[],
  win: IdleWindow | undefined = globalThis.window,
): (() => void) => {
  const { connection } = (win?.navigator ?? {}) as { connection?: { saveData?: boolean } };
  if (!win || connection?.saveData) return () => {};
  const waiting = [...pages];
  let cancelled = false;

  const schedule = (): void => {
    if (win.requestIdleCallback) win.requestIdleCallback(step, { timeout: IDLE_TIMEOUT_MS });
    else win.setTimeout(step, NO_IDLE_DELAY_MS);
  };
  const step = async (): Promise<void> => {
    await afterAnswers();
    const page = waiting.shift();
    if (cancelled || !page) return;
    try {
      await page.preload?.();
    } catch {}
    schedule();
  };

  schedule();
  return () => {
    cancelled = true;
  };
};
