import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { build } from 'vite';
import { type Device, startApp, type TestApp } from '../../../tests/support/app';
import { openSlowLine, type SlowLine } from '../../../tests/support/slowLine';
import { ensureChromium } from '../../chromium.mjs';
import type { Figures } from '../../figures';
import { buildBarePage } from './barePage';
import { PHONE_LINE } from './phone';

/** How long ago somebody was last here. */
const AWAY_MS = 6 * 3_600_000;

/** The built app, and beside it the bare page, with a season that stands still. */
export interface Lab {
  app: TestApp;
  browser: Browser;
  pageFolder: string;
  /** What is left on the phones of people who come back after some hours, and saw only home last time. */
  devices: Readonly<Record<string, Device>>;
  /** The line closes when the measuring ends. */
  openLine(speed?: Partial<typeof PHONE_LINE>): Promise<SlowLine>;
}

const buildPages = async (): Promise<string> => {
  const folder = mkdtempSync(join(tmpdir(), 'trovalo-bench-'));
  process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
  const pageFolder = join(folder, 'page');
  await build({ logLevel: 'warn', build: { outDir: pageFolder, emptyOutDir: false } });
  await buildBarePage(folder, pageFolder);
  return pageFolder;
};

let built: Promise<string> | undefined;

/** The folder of the built app and the bare page: built once for all subjects of a run. */
export const builtPages = (): Promise<string> => {
  built ??= buildPages();
  return built;
};

/** What is left on the phone of somebody who has seen home, and nothing else. */
const useDevice = async (app: TestApp, name: string): Promise<Device> => {
  const page = await app.open('', { storageState: await app.deviceOf(name) });
  // Only then does the phone have the matches.
  await page.locator('#page :is(.mcard, .hero-empty)').first().waitFor();
  await page.waitForLoadState('networkidle');
  const device = await page.context().storageState({ indexedDB: true });
  await page.context().close();
  // Journeys draw plain cards. People have the effects that their phone is good for.
  for (const origin of device.origins) {
    origin.localStorage = origin.localStorage.filter(({ name }) => name !== 'zq_gfx');
  }
  return device;
};

/** Measures with the phones of these people. */
export const inLab = async (
  people: readonly string[],
  measure: (lab: Lab) => Promise<Figures>,
): Promise<Figures> => {
  process.env.CHROMIUM = ensureChromium();
  const pageFolder = await builtPages();
  const app = await startApp({ pageFolder, startAt: Date.now() - AWAY_MS, speed: 0 });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--no-sandbox'],
  });
  const lines: SlowLine[] = [];
  try {
    const devices: Record<string, Device> = {};
    for (const name of people) devices[name] = await useDevice(app, name);
    await app.game.advance(AWAY_MS);
    return await measure({
      app,
      browser,
      pageFolder,
      devices,
      openLine: async speed => {
        const line = await openSlowLine({ to: app.game.port, ...PHONE_LINE, ...speed });
        lines.push(line);
        return line;
      },
    });
  } finally {
    await browser.close();
    for (const line of lines) line.close();
    await app.end();
  }
};
