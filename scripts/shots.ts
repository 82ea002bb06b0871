import { mkdir, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import type { Page } from 'playwright-core';
import { cutOff, startApp, type TestApp } from '../tests/support/app';
import { MATCH_DAY, OTHER_SCREENS, PAGES, type Screen } from '../tests/support/screens';
import { atRest, showScreen, wearTheme } from '../tests/support/showScreen';
import { ensureChromium } from './chromium.mjs';
import { ensureBuild } from './setup.mjs';

/**
 * `npm run shots`, or `npm run shots predict settings`: pictures of every page and pop-up in `shots/`, and
 * `shots/index.html` to look through them.
 */

const WIDTHS = { 390: 844, 768: 1024, 1280: 800 };
/** This much of an endless list is enough. */
const LONGEST = 2600;
const THEMES = ['dark', 'light'] as const;
/** By then, everything that waits for an answer has given up. */
const PATIENCE_MS = 40_000;

/** Journeys draw plain cards, to be quick; these pictures show what a good phone shows. */
const drawInFull = async (app: TestApp, name: string): Promise<void> => {
  const { origins } = await app.deviceOf(name);
  for (const entry of origins.flatMap(({ localStorage }) => localStorage)) {
    if (entry.name === 'zq_gfx') entry.value = 'high';
  }
};

interface Face {
  name: string;
  show(app: TestApp): Promise<Page>;
}

const withoutAnswers = async (app: TestApp, screen: Screen): Promise<Page> => {
  const { cookies, origins } = await app.deviceOf('demo');
  // The account is remembered, the football is not.
  const bare = origins.map(({ origin, localStorage }) => ({ origin, localStorage }));
  const page = await app.open('/terms.html', { storageState: { cookies, origins: bare } });
  await cutOff(page);
  await page.goto(app.game.origin + screen.at);
  await page.locator('#page h1').waitFor();
  await page.clock.fastForward(PATIENCE_MS);
  await page.evaluate(
    `for (const moving of document.getAnimations()) moving.currentTime = ${PATIENCE_MS}`,
  );
  return page;
};

const FACES: readonly Face[] = [
  ...PAGES.flatMap(screen => [
    { name: screen.name, show: (app: TestApp) => showScreen(app, screen) },
    {
      name: `${screen.name}, empty`,
      show: (app: TestApp) => showScreen(app, { ...screen, as: 'fresh' }),
    },
    { name: `${screen.name}, failing`, show: (app: TestApp) => withoutAnswers(app, screen) },
  ]),
  ...OTHER_SCREENS.map(screen => ({
    name: screen.name,
    show: (app: TestApp) => showScreen(app, screen),
  })),
];

const fileName = (name: string, theme: string, width: string): string =>
  `${name.replace(/\W+/g, '-')}-${theme}-${width}.png`;

/** Makes the window as high as the page, so that the bars are where they belong. */
const unroll = async (page: Page, width: number, least: number): Promise<void> => {
  await page.setViewportSize({ width, height: least });
  await atRest(page, 1000);
  const height = Number(await page.evaluate('document.documentElement.scrollHeight'));
  await page.setViewportSize({ width, height: Math.min(height, LONGEST) });
  await atRest(page, 1000);
};

const takeFace = async (app: TestApp, { name, show }: Face): Promise<void> => {
  const page = await show(app);
  for (const [width, height] of Object.entries(WIDTHS)) {
    await unroll(page, Number(width), height);
    for (const theme of THEMES) {
      await wearTheme(page, theme);
      await page.screenshot({ path: `shots/${fileName(name, theme, width)}` });
    }
  }
  await page.context().close();
  console.log(`  ${name}`);
};

const contactSheet = (names: readonly string[]): string => {
  const figure = (name: string, theme: string, width: string): string => {
    const file = fileName(name, theme, width);
    return `<a href="${file}"><img loading="lazy" src="${file}" width="${Number(width) / 3}" alt="${name}, ${theme}, ${width}"></a>`;
  };
  const row = (name: string): string =>
    `<h2>${name}</h2><div>${Object.keys(WIDTHS)
      .flatMap(width => THEMES.map(theme => figure(name, theme, width)))
      .join('')}</div>`;
  return `<!doctype html><meta charset="utf-8"><title>Trovalo, every screen</title>
<style>body{font:16px system-ui;background:#888;margin:24px}div{display:flex;gap:12px;overflow:auto;align-items:start}a{flex:none}img{display:block;background:#777}</style>
${names.map(row).join('\n')}`;
};

process.env.CHROMIUM = ensureChromium();
if (!process.env.PAGE_FOLDER) ensureBuild();
await mkdir('shots', { recursive: true });
const asked = process.argv.slice(2);
const faces = FACES.filter(({ name }) => !asked.length || asked.some(word => name.includes(word)));
const waiting = [...faces];
const app = await startApp({ startAt: MATCH_DAY, speed: 0 });
await Promise.all(['demo', 'fresh'].map(name => drawInFull(app, name)));
const work = async (): Promise<void> => {
  for (let face = waiting.shift(); face; face = waiting.shift()) {
    await takeFace(app, face).catch(error => {
      console.error(`  ${face?.name} failed: ${error.message}`);
      process.exitCode = 1;
    });
  }
};
await Promise.all(Array.from({ length: availableParallelism() }, work));
await writeFile('shots/index.html', contactSheet(faces.map(({ name }) => name)));
await app.end();
console.log('\nLook at them in shots/index.html');
