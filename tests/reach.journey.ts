import { readFile } from 'node:fs/promises';
import type { AxeResults } from 'axe-core';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { FEATURES } from '../src/domain/app/pages';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY, OTHER_SCREENS, PAGES } from './support/screens';
import { atRest, showScreen, wearTheme } from './support/showScreen';
import { brokenWords } from './support/wholeWords';

let app: TestApp;
let axe: string;
beforeAll(async () => {
  axe = await readFile('node_modules/axe-core/axe.min.js', 'utf8');
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** The rules that were broken, each with its elements. */
const barriers = async (page: Page): Promise<string[]> => {
  // Listing everything that is in order would take most of its time.
  const options = "{ resultTypes: ['violations'] }";
  const { violations } = (await page.evaluate(`axe.run(${options})`)) as AxeResults;
  return violations.map(
    ({ help, nodes }) => `${help}: ${nodes.map(node => node.target.join(' ')).join(', ')}`,
  );
};

const resize = async (page: Page, width: number, height = 844): Promise<void> => {
  await page.setViewportSize({ width, height });
  await atRest(page);
};

/** What sticks out at the side, if the page can be scrolled there. */
const overhang = async (page: Page): Promise<string[]> => {
  const pixels = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
  return pixels > 0 ? [`scrolls sideways by ${pixels} px`] : [];
};

describe.concurrent('everybody can use', () => {
  test.each([...PAGES, ...OTHER_SCREENS])('$name', async screen => {
    const page = await showScreen(app, screen);
    await page.evaluate(axe);
    const found: Record<string, string[]> = {};
    for (const width of [390, 1280]) {
      await resize(page, width);
      for (const theme of ['dark', 'light'] as const) {
        await wearTheme(page, theme);
        found[`${theme}, ${width} px`] = await barriers(page);
      }
    }
    await resize(page, 320);
    found['a small phone'] = await overhang(page);
    await resize(page, 360);
    await page.addStyleTag({ content: 'html { font-size: 130% }' });
    found['text at 130 %'] = await brokenWords(page);
    await resize(page, 390);
    await page.addStyleTag({ content: 'html { font-size: 200% }' });
    found['text at 200 %'] = await overhang(page);
    expect(Object.entries(found).filter(([, faults]) => faults.length)).toEqual([]);
    await page.context().close();
  });
});

test('the keyboard alone leads to every page', async () => {
  const storageState = await app.deviceOf('demo');
  const page = await app.open('', { storageState, viewport: { width: 1280, height: 800 } });
  await page.locator('#page h1').waitFor();
  const links = page.getByRole('navigation', { name: 'Sidebar' }).getByRole('link');
  const addresses = await links.evaluateAll(all =>
    all.map(link => (link as HTMLAnchorElement).href),
  );
  const listed = PAGES.filter(
    ({ name }) => !FEATURES.some(({ id, hidden }) => id === name && hidden),
  );
  expect(addresses).toHaveLength(listed.length);
  for (const address of addresses.reverse()) {
    // From the page that has just opened, the keyboard goes back through the navigation.
    for (let steps = 0; steps < 30; steps += 1) {
      await page.keyboard.press('Shift+Tab');
      const focused = await page.evaluate(() => (document.activeElement as HTMLAnchorElement).href);
      if (focused === address) break;
    }
    await page.keyboard.press('Enter');
    await page.waitForURL(address);
    await page.locator('#page:focus h1').waitFor();
  }
});

test.each([
  ['dominoes, at the table', 768, '.dm-fan b', '.dm-table'],
  ['control room', 1024, '#page a small', 'a'],
])(
  '%s, %i px wide: no figure and no word runs out of its frame',
  async (name, width, words, frame) => {
    const screen = OTHER_SCREENS.find(one => one.name === name)!;
    const page = await showScreen(app, screen, { viewport: { width, height: 1024 } });
    const isInside = (all: Element[], frame: string): boolean[] =>
      all.map(one => {
        const inner = one.getBoundingClientRect();
        const outer = one.closest(frame)!.getBoundingClientRect();
        return (
          inner.left >= outer.left &&
          inner.right <= outer.right &&
          inner.top >= outer.top &&
          inner.bottom <= outer.bottom
        );
      });
    const found = await page.locator(words).evaluateAll(isInside, frame);
    expect(found.length).toBeGreaterThan(2);
    expect(found).not.toContain(false);
    await page.context().close();
  },
);

/** What the phone itself covers: the clock or the camera, and the line for its gestures. */
const COVERED = [
  { width: 390, height: 844, top: 47, bottom: 34, left: 0, right: 0 },
  { width: 844, height: 390, top: 0, bottom: 21, left: 47, right: 47 },
] as const;

test.each([
  ['match room', '[aria-label=Back], .bottom-bar a'],
  ['dominoes, at the table', '.dm-hand .dm-tile, .dm-tool, .dm-ring'],
])('%s, installed: what is pressed lies beside the camera', async (name, what) => {
  const page = await showScreen(app, OTHER_SCREENS.find(one => one.name === name)!);
  const browser = await page.context().newCDPSession(page);
  const pressed = page.locator(what).filter({ visible: true });
  for (const { width, height, ...insets } of COVERED) {
    await browser.send('Emulation.setSafeAreaInsetsOverride', { insets });
    await resize(page, width, height);
    const areCovered = (all: Element[], { top, bottom, left, right }: typeof insets): boolean[] =>
      all.map(one => {
        const box = one.getBoundingClientRect();
        const x = box.x + box.width / 2;
        const y = box.y + box.height / 2;
        return x < left || x > innerWidth - right || y < top || y > innerHeight - bottom;
      });
    await expect.poll(() => pressed.evaluateAll(areCovered, insets)).not.toContain(true);
    expect(await pressed.count()).toBeGreaterThan(4);
  }
  await page.context().close();
});
