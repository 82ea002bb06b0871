import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { build } from 'vite';
import { startApp, type TestApp } from '../../tests/support/app';
import { ensureChromium } from '../chromium.mjs';
import { buildBarePage } from './page/barePage';
import { memoryOfLiveMatch } from './page/liveMatch';
import { firstScript, timeUntil, type Visit, wholeScript } from './page/phone';

const RUNS = 7;
const AWAY_MS = 6 * 3_600_000;
const KB = 1024;

const median = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1]!;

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

const measure = async (app: TestApp, browser: Browser): Promise<Record<string, number>> => {
  const { origin } = app.game;
  const bare: Visit = { address: `${origin}/bare/index.html`, until: 'article' };
  const signIn: Visit = { address: `${origin}/`, until: 'form input' };
  const home: Visit = { ...signIn, until: '#page .mcard', storageState: await usedDevice(app) };

  const bareScript = await wholeScript(browser, bare);
  const signInScript = await firstScript(browser, signIn);
  const homeScript = await wholeScript(browser, home);

  // In turns, so that a busy moment of this machine counts for all.
  const times: Record<'bare' | 'signIn' | 'home', number[]> = { bare: [], signIn: [], home: [] };
  for (let run = 0; run < RUNS; run += 1) {
    times.bare.push(await timeUntil(browser, bare));
    times.signIn.push(await timeUntil(browser, signIn));
    times.home.push(await timeUntil(browser, home));
  }
  const bareMs = median(times.bare);
  const homeMs = median(times.home);
  return {
    'bare page: packed script, KB': bareScript / KB,
    'sign-in: packed script until it can be used, KB': signInScript / KB,
    'home: all packed script, KB': homeScript / KB,
    'home: all script, times the bare page (goal 2.5)': homeScript / bareScript,
    'slow phone, bare page drawn, ms': bareMs,
    'slow phone, name can be typed, ms': median(times.signIn),
    'slow phone, first card of home, ms': homeMs,
    'slow phone, first card, times the bare page (goal 1.6)': homeMs / bareMs,
  };
};

/**
 * The page's weight and speed against a bare page with the same two libraries. `BENCH_FULL=1` adds its
 * memory over ten minutes of live matches.
 */
export default async function page(): Promise<Record<string, number>> {
  process.env.CHROMIUM = ensureChromium();
  const folder = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const pageFolder = join(folder, 'page');
  await build({ logLevel: 'warn', build: { outDir: pageFolder, emptyOutDir: false } });
  await buildBarePage(folder, pageFolder);
  const memory = process.env.BENCH_FULL ? await memoryOfLiveMatch(pageFolder) : {};

  const app = await startApp({ pageFolder, startAt: Date.now() - AWAY_MS });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--no-sandbox'],
  });
  try {
    return { ...(await measure(app, browser)), ...memory };
  } finally {
    await browser.close();
    await app.end();
    await rm(folder, { recursive: true, force: true });
  }
}
