import type { Page } from 'playwright-core';

/** Stops the time of a page, a second from now. */
export const stopClock = async (page: Page): Promise<void> => {
  const now = Number(await page.evaluate('Date.now()'));
  await page.clock.pauseAt(now + 1000).catch((error: Error) => {
    // On a busy machine that second may be over already: then the clock has stopped where it was.
    if (!error.message.includes('to the past')) throw error;
  });
};
