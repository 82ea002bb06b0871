import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import { startApp } from '../../tests/support/app';
import { ensureChromium } from '../chromium.mjs';
import { buildBarePage } from './page/barePage';
import { scriptOf, timeUntil, type Visit } from './page/phone';

const RUNS = 5;

const median = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1]!;

/** The page's weight and speed on a phone, against a bare page with the same two libraries. */
export default async function page(): Promise<Record<string, number>> {
  process.env.CHROMIUM = ensureChromium();
  const folder = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const pageFolder = join(folder, 'page');
  await build({ logLevel: 'warn', build: { outDir: pageFolder, emptyOutDir: false } });
  await buildBarePage(folder, pageFolder);

  const app = await startApp({ pageFolder });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--no-sandbox'],
  });
  try {
    const known = await app.open();
    await known.evaluate(`localStorage.setItem('zq_results_popup', 'off')`);
    await app.signIn(known, 'demo');
    await known.locator('#page .mcard').waitFor();
    const storageState = await known.context().storageState({ indexedDB: true });
    await known.context().close();

    const { origin } = app.game;
    const bare: Visit = { route: `${origin}/bare/index.html`, until: 'article' };
    const signIn: Visit = { route: `${origin}/`, until: 'form input' };
    const home: Visit = { route: `${origin}/`, until: '#page .mcard', storageState };

    const scripts = {
      bare: await scriptOf(browser, bare),
      signIn: await scriptOf(browser, signIn),
      home: await scriptOf(browser, home),
    };
    const times: Record<keyof typeof scripts, number[]> = { bare: [], signIn: [], home: [] };
    for (let run = 0; run < RUNS; run += 1) {
      times.bare.push(await timeUntil(browser, bare));
      times.signIn.push(await timeUntil(browser, signIn));
      times.home.push(await timeUntil(browser, home));
    }
    const ms = {
      bare: median(times.bare),
      signIn: median(times.signIn),
      home: median(times.home),
    };
    return {
      'bare page: packed script, KB': scripts.bare / 1024,
      'sign-in: packed script, KB': scripts.signIn / 1024,
      'sign-in: packed script, times the bare page': scripts.signIn / scripts.bare,
      'home: packed script, KB': scripts.home / 1024,
      'home: packed script, times the bare page': scripts.home / scripts.bare,
      'bare page: drawn on a slow phone, ms': ms.bare,
      'sign-in: name can be typed on a slow phone, ms': ms.signIn,
      'home: first card on a slow phone, ms': ms.home,
      'home: first card, times the bare page': ms.home / ms.bare,
    };
  } finally {
    await browser.close();
    await app.end();
    await rm(folder, { recursive: true, force: true });
  }
}
