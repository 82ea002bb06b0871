import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import type { SlowLine } from '../../../tests/support/slowLine';

/** Four times slower than this machine. */
export const CPU_SLOWDOWN = 4;
/** The line that most people have when they are out. Files, calls and sockets share it. */
export const PHONE_LINE = { delayMs: 150, kbitPerS: 1600 };

export interface Visit {
  address: string;
  /** The element that has to be there, as a selector. */
  until: string;
  storageState?: BrowserContextOptions['storageState'];
  line?: SlowLine;
}

/** What it took until the element was there. */
export interface Start {
  ms: number;
  /** Received until then, packed. */
  bytes: number;
  files: number;
}

export const openPhone = (
  browser: Browser,
  { storageState, line }: Partial<Visit> = {},
): Promise<BrowserContext> =>
  browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    serviceWorkers: 'block',
    storageState,
    proxy: line?.proxy,
  });

export const slowDown = async (page: Page): Promise<void> => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
};

/** Notes the first frame that has the element, and what had arrived by then. */
const noteStart = (selector: string): string => `
  window.start_ = new Promise(done => {
    const look = () => {
      if (!document.querySelector(${JSON.stringify(selector)})) return requestAnimationFrame(look);
      requestAnimationFrame(() => {
        const ms = performance.now();
        const files = ['navigation', 'resource']
          .flatMap(kind => performance.getEntriesByType(kind))
          .filter(file => file.transferSize && file.responseEnd && file.responseEnd <= ms);
        const bytes = files.reduce((sum, { transferSize }) => sum + transferSize, 0);
        done({ ms, bytes, files: files.length });
      });
    };
    look();
  });`;

/** Opens the address, and waits for the element. */
const startIn = async (phone: BrowserContext, { address, until }: Visit): Promise<Start> => {
  const page = await phone.newPage();
  await page.addInitScript({ content: noteStart(until) });
  await slowDown(page);
  await page.goto(address, { waitUntil: 'commit' });
  return (await page.evaluate('window.start_')) as Start;
};

/** With nothing in the browser's cache. */
export const firstStart = async (browser: Browser, visit: Visit): Promise<Start> => {
  const phone = await openPhone(browser, visit);
  const start = await startIn(phone, visit);
  await phone.close();
  return start;
};

/** On a phone that was here before. */
export const dailyStart = async (browser: Browser, visit: Visit): Promise<Start> => {
  const phone = await openPhone(browser, visit);
  const before = await phone.newPage();
  await before.goto(visit.address, { waitUntil: 'networkidle' });
  await before.locator(visit.until).first().waitFor();
  await before.waitForLoadState('networkidle');
  await before.close();
  const start = await startIn(phone, visit);
  await phone.close();
  return start;
};

/** Packed bytes of the scripts that the element needs: what is asked for later is left out. */
export const neededScript = async (browser: Browser, visit: Visit): Promise<number> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  // An observer hears of the element before anything that follows its drawing can begin.
  await page.addInitScript(`new MutationObserver(() => {
    if (document.querySelector(${JSON.stringify(visit.until)})) window.stoodAt_ ??= performance.now();
  }).observe(document, { childList: true, subtree: true });`);
  await page.goto(visit.address, { waitUntil: 'networkidle' });
  await page.locator(visit.until).first().waitFor();
  const bytes = await page.evaluate(`performance.getEntriesByType('resource')
    .filter(({ name, startTime }) => name.endsWith('.js') && startTime < stoodAt_)
    .reduce((sum, { transferSize }) => sum + transferSize, 0)`);
  await phone.close();
  return Number(bytes);
};

/** Packed bytes of all scripts until the page rests. What waits for quiet moments doesn't count: there are none. */
export const wholeScript = async (browser: Browser, visit: Visit): Promise<number> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  await page.addInitScript('window.requestIdleCallback = () => 0;');
  const devTools = await phone.newCDPSession(page);
  const scripts = new Set<string>();
  let bytes = 0;
  devTools.on('Network.responseReceived', ({ requestId, response }) => {
    if (response.mimeType === 'text/javascript') scripts.add(requestId);
  });
  devTools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  await devTools.send('Network.enable');
  await page.goto(visit.address, { waitUntil: 'networkidle' });
  await page.locator(visit.until).first().waitFor();
  await page.waitForLoadState('networkidle');
  await phone.close();
  return bytes;
};
