import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { build } from 'vite';
import { startApp, type TestApp } from '../../tests/support/app';
import { ensureChromium } from '../chromium.mjs';
import { type Figures, median } from '../figures';
import { buildBarePage } from './page/barePage';
import { bytesOfGoals } from './page/goalNews';
import { memoryOfLiveMatch } from './page/liveMatch';
import { dailyStart, firstStart, neededScript, type Visit, wholeScript } from './page/phone';
import { publishFixtures, scrolledFrames, tapTime } from './page/touch';

/** All are measured in turns, so that a busy moment of this machine counts for each. */
const RUNS = 7;
const AWAY_MS = 6 * 3_600_000;
const KB = 1024;

interface Visits {
  bare: Visit;
  signIn: Visit;
  home: Visit;
  predict: Visit;
}

const times = (own: readonly number[], bare: readonly number[]): number =>
  median(own) / median(bare);

/** What is left on the phone of somebody who comes back after some hours. */
const usedDevice = async (app: TestApp): Promise<Visit['storageState']> => {
  const page = await app.open('', { storageState: await app.deviceOf('demo') });
  await page.locator('#page .mcard').waitFor();
  await page.waitForLoadState('networkidle');
  const storageState = await page.context().storageState({ indexedDB: true });
  await page.context().close();
  await app.game.advance(AWAY_MS);
  return storageState;
};

const measureStarts = async (
  browser: Browser,
  { bare, signIn, home }: Visits,
): Promise<Figures> => {
  const bareScript = await wholeScript(browser, bare);
  const homeScript = await wholeScript(browser, home);
  const before = await firstStart(browser, home);

  const runs = { bare: [] as number[], home: [] as number[], signIn: [] as number[] };
  const daily = { bare: [] as number[], home: [] as number[] };
  for (let run = 0; run < RUNS; run += 1) {
    runs.bare.push((await firstStart(browser, bare)).ms);
    runs.home.push((await firstStart(browser, home)).ms);
    runs.signIn.push((await firstStart(browser, signIn)).ms);
    daily.bare.push((await dailyStart(browser, bare)).ms);
    daily.home.push((await dailyStart(browser, home)).ms);
  }
  return {
    'first card, empty cache, times the bare page': {
      is: times(runs.home, runs.bare),
      most: 1.5,
    },
    'first card, full cache, times the bare page': {
      is: times(daily.home, daily.bare),
      most: 1.7,
    },
    'before the first card, KB': { is: before.bytes / KB, most: 75 },
    'before the first card, files': before.files,
    "all of home's script, times the bare page": { is: homeScript / bareScript, most: 2.2 },
    "all of home's script, KB": homeScript / KB,
    'sign-in: script until it can be used, KB': (await neededScript(browser, signIn)) / KB,
    'bare page, empty cache, ms': median(runs.bare),
    'bare page, full cache, ms': median(daily.bare),
    'name can be typed, empty cache, ms': median(runs.signIn),
  };
};

const measureUse = async (
  app: TestApp,
  browser: Browser,
  { bare, predict }: Visits,
): Promise<Figures> => {
  const [, ...goals] = await bytesOfGoals(app, browser, predict, 4);
  const taps = { bare: [] as number[], pick: [] as number[], lit: [] as number[] };
  for (let run = 0; run < RUNS; run += 1) {
    taps.bare.push(await tapTime(browser, bare, 'button'));
    taps.pick.push(await tapTime(browser, predict, '.pick:enabled'));
    taps.lit.push(await tapTime(browser, predict, '.pick:enabled', 'medium'));
  }
  await publishFixtures(app);
  return {
    'a tap on a pick, times a bare button': { is: times(taps.pick, taps.bare), most: 1.5 },
    'a tap on a pick, ms': median(taps.pick),
    'a tap on a pick while the cards shine, ms': median(taps.lit),
    'a tap on a bare button, ms': median(taps.bare),
    '500 fixtures with all effects, scrolled: frames a second': {
      is: await scrolledFrames(browser, predict),
      least: 58,
    },
    'a goal brings to each open page, bytes': { is: median(goals), most: 250 },
  };
};

/**
 * The app's weight and speed on a slow phone against a bare page with the same three libraries.
 * `BENCH_FULL=1` adds its memory over ten minutes of live matches.
 */
export default async function page(): Promise<Figures> {
  process.env.CHROMIUM = ensureChromium();
  const folder = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const pageFolder = join(folder, 'page');
  await build({ logLevel: 'warn', build: { outDir: pageFolder, emptyOutDir: false } });
  await buildBarePage(folder, pageFolder);
  const memory = process.env.BENCH_FULL ? await memoryOfLiveMatch(pageFolder) : {};

  const app = await startApp({ pageFolder, startAt: Date.now() - AWAY_MS, speed: 0 });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--no-sandbox'],
  });
  try {
    const { origin } = app.game;
    const signIn: Visit = { address: `${origin}/`, until: 'form input' };
    const home: Visit = { ...signIn, until: '#page .mcard', storageState: await usedDevice(app) };
    const visits: Visits = {
      bare: { address: `${origin}/bare.html`, until: 'article' },
      signIn,
      home,
      predict: { ...home, address: `${origin}/#/predict` },
    };
    return {
      ...(await measureStarts(browser, visits)),
      ...(await measureUse(app, browser, visits)),
      ...memory,
    };
  } finally {
    await browser.close();
    await app.end();
    await rm(folder, { recursive: true, force: true });
  }
}
