import type { Page } from 'playwright-core';
import { startApp } from '../../../tests/support/app';
import { MATCH_DAY } from '../../../tests/support/screens';

const MINUTES = 10;
const STEP_MS = 5000;

const usedMegabytes = async (page: Page): Promise<number> => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devTools.send('Runtime.getHeapUsage');
  await devTools.detach();
  return usedSize / 1024 ** 2;
};

/**
 * What ten minutes of live matches leave in the page's memory. Season and page jump on by 5 s at a time,
 * so they take a minute or so.
 */
export const memoryOfLiveMatch = async (pageFolder: string): Promise<Record<string, number>> => {
  const app = await startApp({ pageFolder, startAt: MATCH_DAY, speed: 0 });
  try {
    const page = await app.openAs('demo', 'predict');
    await page.locator('.mcard').first().waitFor();
    await app.advance(STEP_MS);
    const before = await usedMegabytes(page);
    for (let ms = 0; ms < MINUTES * 60_000; ms += STEP_MS) await app.advance(STEP_MS);
    return {
      'predict with live matches: memory, MB': before,
      'predict with live matches: memory 10 minutes later, MB': await usedMegabytes(page),
    };
  } finally {
    await app.end();
  }
};
