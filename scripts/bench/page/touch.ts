import type { Browser, ElementHandle, Page } from 'playwright-core';
import type { TestApp } from '../../../tests/support/app';
import { type Frames, watchFrames } from '../../frames';
import { FINGER_MS } from './firstVisit';
import { openPhone, slowDown, type Visit } from './phone';

const FIXTURES = 500;
const LEAGUE = 2021;
const EVERY_MS = 20 * 60_000;
const SCROLL_PX = 12_000;
const PX_PER_SECOND = 2400;
const TAPS = 8;
/** Time for a page to come to rest. */
const REST_MS = 400;

/** Fills a league that everybody follows with matches on the coming days. */
export const publishFixtures = async ({ game }: TestApp): Promise<void> => {
  const node = `cache_v2/fixtures/${LEAGUE}`;
  const [known] = Object.values(game.database.read(`${node}/data`) as object);
  const first = game.clock() + EVERY_MS;
  const data = Array.from({ length: FIXTURES }, (_, place) => ({
    ...known,
    id: 800_000 + place,
    utcDate: new Date(first + place * EVERY_MS).toISOString(),
    status: 'TIMED',
    score: { fullTime: {} },
  }));
  await game.database.write(node, { data, ts: game.clock() });
};

/** What the page shows while a thumb runs through the list, with all effects. */
export const scrollThrough = async (browser: Browser, visit: Visit): Promise<Frames> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  await page.addInitScript(`localStorage.zq_gfx = 'high'`);
  await page.goto(visit.address);
  await page.locator(visit.until).first().waitFor();
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(2000);
  const devTools = await phone.newCDPSession(page);
  const frames = await watchFrames(page, () =>
    devTools.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance: -SCROLL_PX,
      speed: PX_PER_SECOND,
      gestureSourceType: 'touch',
    }),
  );
  await phone.close();
  return frames;
};

/** Milliseconds from when a finger leaves a button until the frame that answers, on average. */
const timeTaps = async (page: Page, buttons: readonly ElementHandle[]): Promise<number> => {
  const boxes = await Promise.all(buttons.map(button => button.boundingBox()));
  await page.evaluate(`window.taps_ = [];
    new PerformanceObserver(list => taps_.push(...list.getEntries().map(entry => ({
      name: entry.name, ms: entry.duration,
    })))).observe({ type: 'event', durationThreshold: 16 })`);
  const devTools = await page.context().newCDPSession(page);
  for (let tap = 0; tap < TAPS; tap += 1) {
    const { x, y, width, height } = boxes[tap % boxes.length]!;
    const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
    // A locator's own tap would first measure the page, and that would count.
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await page.waitForTimeout(FINGER_MS);
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await page.waitForTimeout(REST_MS);
  }
  const answers = async (event: string): Promise<number[]> =>
    (await page.evaluate(
      `taps_.filter(({ name }) => name === '${event}').map(({ ms }) => ms)`,
    )) as number[];
  const clicks = await answers('click');
  // A pick answers the touch itself, and no click of the browser's follows.
  const times = clicks.length ? clicks : await answers('touchend');
  return times.reduce((sum, ms) => sum + ms, 0) / times.length;
};

export const tapTime = async (
  browser: Browser,
  visit: Visit,
  button: string,
  graphics?: 'medium' | 'auto',
): Promise<number> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  if (graphics) await page.addInitScript(`localStorage.zq_gfx = '${graphics}'`);
  await page.goto(visit.address);
  await page.locator(visit.until).first().waitFor();
  await page.waitForLoadState('networkidle');
  // Matches that arrive late would put another button first.
  const first = (await page.locator(button).first().elementHandle())!;
  await first.evaluate(element => (element as HTMLElement).scrollIntoView({ block: 'center' }));
  await page.waitForTimeout(REST_MS);
  const beside = await first.$$('xpath=../button');
  await slowDown(page);
  const ms = await timeTaps(page, beside);
  await phone.close();
  return ms;
};
