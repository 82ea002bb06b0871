import type { Browser } from 'playwright-core';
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
  /** How often a second the styles of the page are worked out. */
  passes: number;
  /** What the thread that draws has to do, in % of its time. */
  share: number;
}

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
    const sumOf = (name: string): number => metrics.find(entry => entry.name === name)!.value;
    return {
      at: performance.now(),
      passes: sumOf('RecalcStyleCount'),
      work: sumOf('TaskDuration'),
    };
  };
  const before = await read();
  await page.waitForTimeout(WATCH_MS);
  const after = await read();
  await phone.close();
  const seconds = (after.at - before.at) / 1000;
  return {
    passes: (after.passes - before.passes) / seconds,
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
