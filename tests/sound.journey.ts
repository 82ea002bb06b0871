import { type Browser, chromium, type Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type * as soundStage from './support/soundStage';

const ORIGIN = 'http://sounds.test/';

let browser: Browser;
let page: Page;
let script: string;

beforeAll(async () => {
  const lib = { entry: 'tests/support/soundStage.ts', formats: ['iife' as const], name: 'stage' };
  const built = await build({ configFile: false, logLevel: 'error', build: { write: false, lib } });
  const [output] = [built].flat();
  script = output && 'output' in output ? output.output[0].code : '';
  browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--no-sandbox'],
  });
  page = await browser.newPage();
  await page.route(`${ORIGIN}**`, route => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.route(`${ORIGIN}fx/*`, route =>
    route.fulfill({ path: `public${new URL(route.request().url()).pathname}` }),
  );
});
afterAll(() => browser.close());

const render = async (sound: soundStage.StageSound, volume: number) => {
  await page.goto(ORIGIN);
  await page.addScriptTag({ content: script });
  return page.evaluate(
    ([name, loud]) => {
      const { stage } = globalThis as unknown as { stage: typeof soundStage };
      return stage.renderSound(name, loud);
    },
    [sound, volume] as const,
  );
};

/** Decibels below full scale at the usual volume: ticks stay in the background, a lock is felt. */
test.each([
  [['tap', 'pick', 'tab', 'shimmer'], -45, -35],
  [['pass', 'zap'], -37, -28],
  [['correct', 'wrong', 'ping', 'goal', 'whistle', 'shot'], -26, -17],
  [['lock', 'scene'], -18, -9],
] as const)('%s are equally loud, and clean', async (names, softest, loudest) => {
  for (const name of names) {
    const { peak, loudness, mean, ends } = await render(name, 80);
    expect(loudness, name).toBeGreaterThan(softest);
    expect(loudness, name).toBeLessThan(loudest);
    expect(peak, name).toBeLessThan(1);
    expect(Math.abs(mean), name).toBeLessThan(0.001);
    // A sound that begins or ends anywhere but in silence clicks.
    expect(ends, name).toBeLessThan(0.01);
  }
});

test('the hum of a held card is the quietest thing of all', async () => {
  const hum = await render('hum', 80);
  expect(hum.loudness).toBeGreaterThan(-50); // it can be heard
  for (const tick of ['tap', 'pick', 'tab', 'shimmer'] as const) {
    expect(hum.loudness, tick).toBeLessThan((await render(tick, 80)).loudness);
  }
});

test('on a phone, the slam comes as the halves meet, almost as loud as the strike', async () => {
  const { onPhone } = await render('storm', 80);
  const loudest = (from: number, to: number) => Math.max(...onPhone.slice(from * 10, to * 10));
  expect(loudest(1.5, 1.7)).toBeGreaterThan(loudest(1.2, 1.5) + 6);
  expect(loudest(1.5, 1.7)).toBeGreaterThan(loudest(0.2, 0.5) - 4);
});

test('everything at once at full volume stays below full scale', async () => {
  expect((await render('everything', 100)).peak).toBeLessThan(0.95);
});
