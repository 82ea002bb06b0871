import type { Browser, Page } from 'playwright-core';
import type { Figures } from '../figures';
import { inLab } from './page/lab';
import { CPU_SLOWDOWN, openPhone, type Visit } from './page/phone';

const LEVELS = ['medium', 'high'] as const;
/** By then, everything that a page fetches in quiet moments has arrived. */
const SETTLE_MS = 6000;
const WATCH_MS = 10_000;
/** Countdowns change once a second. */
const MOST_PASSES = 1.5;
const MOST_SHARE = 25;

interface Rest {
  /** In how many frames a second the styles of the page are worked out. */
  passes: number;
  /** What the thread that draws has to do, in % of its time. */
  share: number;
}

/**
 * The browser's own count has one more for each card that shows a countdown, all in the same frame. The trace has one
 * a frame.
 */
const countPasses = async (browser: Browser, page: Page): Promise<number> => {
  await browser.startTracing(page, { categories: ['devtools.timeline'] });
  const start = performance.now();
  await page.waitForTimeout(WATCH_MS);
  const seconds = (performance.now() - start) / 1000;
  const trace = String(await browser.stopTracing());
  return (trace.split('"name":"UpdateLayoutTree"').length - 1) / seconds;
};

/** What an open page costs a slow phone while nobody touches it. */
const watchRest = async (
  browser: Browser,
  visit: Visit,
  graphics: (typeof LEVELS)[number],
): Promise<Rest> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  await page.addInitScript(`localStorage.zq_gfx = '${graphics}'`);
  await page.goto(visit.address);
  await page.locator(visit.until).first().waitFor();
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(SETTLE_MS);
  const devTools = await phone.newCDPSession(page);
  // Counts the work alone, so that a busy machine changes nothing.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    const work = metrics.find(({ name }) => name === 'TaskDuration')!.value;
    return { at: performance.now(), work };
  };
  const before = await read();
  await page.waitForTimeout(WATCH_MS);
  const after = await read();
  const seconds = (after.at - before.at) / 1000;
  const passes = await countPasses(browser, page);
  await phone.close();
  return {
    passes,
    share: (100 * CPU_SLOWDOWN * (after.work - before.work)) / seconds,
  };
};

/** How still the list of matches is, with the effects that people have. */
export default async function rest(): Promise<Figures> {
  return inLab(['demo'], async ({ app, browser, devices }) => {
    const predict: Visit = {
      address: `${app.game.origin}/#/predict`,
      until: '#page .mcard',
      storageState: devices.demo,
    };
    const figures: Figures = {};
    for (const level of LEVELS) {
      const { passes, share } = await watchRest(browser, predict, level);
      const name = `predict at rest, effects "${level}"`;
      figures[`${name}: style passes a second`] = { is: passes, most: MOST_PASSES };
      figures[`${name}: % of a slow phone's main thread`] = { is: share, most: MOST_SHARE };
    }
    return figures;
  });
}
