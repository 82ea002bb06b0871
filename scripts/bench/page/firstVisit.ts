import type { Browser, Page } from 'playwright-core';
import { openPhone, slowDown, type Visit } from './phone';

/** How long a finger stays on what it taps. */
export const FINGER_MS = 70;

/**
 * Lays a link over the page, and notes how long it takes from the tap until another page is there and nothing in
 * sight is still loading.
 */
const layLink = (route: string): string => `
  const link = document.createElement('a');
  link.href = '#/${route}';
  link.style.cssText = 'position:fixed;inset:0 0 auto;height:40px;z-index:2147483647';
  link.addEventListener('click', () => { window.tapped_ = performance.now(); link.remove(); });
  document.body.append(link);
  const before = document.querySelector('#page .page');
  const isInSight = element => {
    const { top, bottom, height } = element.getBoundingClientRect();
    return height > 0 && top < innerHeight && bottom > 0;
  };
  window.visit_ = new Promise(done => {
    const look = () => {
      const page = document.querySelector('#page .page');
      const stands = window.tapped_ && page && page !== before && page.textContent.trim() &&
        ![...document.querySelectorAll('[aria-busy=true]')].some(isInSight);
      if (!stands) return requestAnimationFrame(look);
      requestAnimationFrame(() => done(performance.now() - window.tapped_));
    };
    look();
  });
  // Otherwise the promise above would be waited for.
  null`;

const tap = async (page: Page): Promise<void> => {
  const devTools = await page.context().newCDPSession(page);
  const touchPoints = [{ x: 195, y: 20 }];
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  await page.waitForTimeout(FINGER_MS);
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
};

/** Milliseconds from a tap on a link until its page is there; the tap comes `afterMs` after the start. */
export const firstVisit = async (
  browser: Browser,
  start: Visit,
  route: string,
  afterMs: number,
): Promise<number> => {
  const phone = await openPhone(browser, start);
  try {
    const page = await phone.newPage();
    await slowDown(page);
    await page.goto(start.address, { waitUntil: 'commit' });
    await Promise.all([page.locator(start.until).first().waitFor(), page.waitForTimeout(afterMs)]);
    await page.evaluate(layLink(route));
    await tap(page);
    return Number(await page.evaluate('window.visit_'));
  } finally {
    await phone.close();
  }
};
