import type { Browser, BrowserContextOptions, Page } from 'playwright-core';

/** A slow phone on a slow line: times 4, 1.6 Mbit/s down, 150 ms away. */
const CPU_SLOWDOWN = 4;
const LINE = {
  offline: false,
  latency: 150,
  downloadThroughput: 200_000,
  uploadThroughput: 94_000,
};

export interface Visit {
  address: string;
  /** What has to stand, as a selector. */
  until: string;
  storageState?: BrowserContextOptions['storageState'];
}

const open = async (browser: Browser, { storageState }: Visit, script: string): Promise<Page> => {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    // The worker's own requests would not feel the slow line.
    serviceWorkers: 'block',
    storageState,
  });
  await context.addInitScript({ content: script });
  return context.newPage();
};

/** Notes the first frame in which the element stands. */
const noteArrival = (selector: string): string => `
  const look = () => {
    if (!document.querySelector(${JSON.stringify(selector)})) return requestAnimationFrame(look);
    requestAnimationFrame(() => { window.arrivedAt = performance.now(); });
  };
  look();`;

/** Milliseconds from the tap on a link until the element stands, with nothing in the browser's cache. */
export const timeUntil = async (browser: Browser, visit: Visit): Promise<number> => {
  const page = await open(browser, visit, noteArrival(visit.until));
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.enable');
  await devTools.send('Network.emulateNetworkConditions', LINE);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  await page.goto(visit.address, { waitUntil: 'commit' });
  const arrived = await page.waitForFunction('window.arrivedAt');
  const ms = Number(await arrived.jsonValue());
  await page.context().close();
  return ms;
};

/** Packed bytes of all script that arrives. What a page leaves for idle moments doesn't: there are none. */
const countScript = async (
  browser: Browser,
  visit: Visit,
  use: (page: Page) => Promise<unknown>,
): Promise<number> => {
  const page = await open(browser, visit, 'window.requestIdleCallback = () => 0;');
  const devTools = await page.context().newCDPSession(page);
  const scripts = new Set<string>();
  let bytes = 0;
  devTools.on('Network.responseReceived', ({ requestId, response }) => {
    if (response.mimeType === 'text/javascript') scripts.add(requestId);
  });
  devTools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  await devTools.send('Network.enable');
  await use(page);
  await page.context().close();
  return bytes;
};

/** Everything that a page fetches before it rests. */
export const wholeScript = (browser: Browser, visit: Visit): Promise<number> =>
  countScript(browser, visit, async page => {
    await page.goto(visit.address, { waitUntil: 'networkidle' });
    await page.locator(visit.until).first().waitFor();
    await page.waitForLoadState('networkidle');
  });

/** The script that the document itself names. The element has to stand though no other ever arrives. */
export const firstScript = (browser: Browser, visit: Visit): Promise<number> =>
  countScript(browser, visit, async page => {
    const html = await (await fetch(visit.address)).text();
    await page.route('**/*.js', async request => {
      const { pathname } = new URL(request.request().url());
      if (html.includes(`"${pathname}"`)) await request.continue();
    });
    await page.goto(visit.address, { waitUntil: 'commit' });
    await page.locator(visit.until).first().waitFor();
  });
