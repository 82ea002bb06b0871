import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { type LightMap, mostFlashes } from './support/flashes';
import { pressLock } from './support/pressLock';
import { stopClock } from './support/stopClock';

/** Just before Arsenal meet Chelsea: a derby, whose card plays the scene. */
const START = Date.parse('2027-02-03T16:00:00Z');
const DERBY = 'Arsenal vs Chelsea';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: START });
});
afterAll(() => app.end());

const derbyOn = (page: Page) => page.getByRole('article', { name: DERBY });
const lock = (page: Page): Promise<void> => pressLock(derbyOn(page));

/** A page with motion on, on a mid-range phone, with the derby picked. */
const pickDerby = async (name: string): Promise<Page> => {
  const storageState = await app.deviceOf(name);
  const page = await app.open('predict', { storageState, reducedMotion: 'no-preference' });
  await page.evaluate(() => localStorage.setItem('zq_gfx', 'medium'));
  await page.reload();
  const card = derbyOn(page);
  // Cards far below are drawn as somebody comes near.
  const place = page.locator('.match-slot', { hasText: 'Arsenal' }).first();
  await place.evaluate(element => element.scrollIntoView({ block: 'center' }));
  await card.getByRole('button', { name: 'Arsenal', exact: true }).click();
  return page;
};

test('a lock plays its scene, which then goes and leaves nothing behind', async () => {
  const page = await pickDerby('demo');
  // However busy the machine is, the scene isn't over before anybody looks.
  await stopClock(page);
  await lock(page);
  const scene = page.locator('.shx');
  const begins = async (): Promise<number> => {
    await page.clock.runFor(20);
    return scene.count();
  };
  await expect.poll(begins).toBe(1);
  const badge = derbyOn(page).getByText('🔒 Locked in');
  expect(await badge.isVisible()).toBe(false);
  await page.clock.resume();
  await scene.waitFor({ state: 'detached' });
  await badge.waitFor();
  expect(await page.locator('[class*="shx"], [data-torn], [data-pressed]').count()).toBe(0);
});

const FPS = 50;
/** The scene and the second after it, in which the card's own lightning starts. */
const FILMED_MS = 3000;
/** Px of the page for a cell of a picture. */
const CELL = 10;
/** A quarter of what an eye takes in at a glance, on a screen at arm's length. */
const LARGE_AREA = (341 * 256) / 4;

/** Lets the page's clock, its animations and its clips go on by one frame. */
const nextFrame = async (page: Page, elapsed: number): Promise<void> => {
  await page.clock.runFor(1000 / FPS);
  await page.evaluate(
    async ([step, seconds]) => {
      for (const moving of document.getAnimations()) {
        moving.pause();
        moving.currentTime = Number(moving.currentTime) + step;
      }
      for (const clip of document.querySelectorAll<HTMLVideoElement>('video.shx-media')) {
        if (clip.readyState < 2) continue;
        clip.pause();
        clip.currentTime = seconds;
        await new Promise(resolve => clip.addEventListener('seeked', resolve, { once: true }));
      }
    },
    [1000 / FPS, elapsed / 1000] as const,
  );
};

/** Relative luminance of a picture, cell by cell, as measured by the browser itself. */
const readLight = (reader: Page, picture: Buffer): Promise<LightMap> =>
  reader.evaluate(
    async ([data, cell]) => {
      const image = new Image();
      image.src = `data:image/jpeg;base64,${data}`;
      await image.decode();
      const [width, height] = [Math.floor(image.width / cell), Math.floor(image.height / cell)];
      const context = new OffscreenCanvas(width, height).getContext('2d')!;
      context.imageSmoothingQuality = 'high';
      context.drawImage(image, 0, 0, width, height);
      const { data: pixels } = context.getImageData(0, 0, width, height);
      const linear = (place: number): number => {
        const value = pixels[place]! / 255;
        return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
      };
      return Array.from({ length: width * height }, (_, place) => {
        const at = place * 4;
        return 0.2126 * linear(at) + 0.7152 * linear(at + 1) + 0.0722 * linear(at + 2);
      });
    },
    [picture.toString('base64'), CELL] as const,
  );

test('nobody is shown more than three flashes in a second', async () => {
  const page = await pickDerby('Lina');
  const reader = await app.open('/terms.html');
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
  await lock(page);
  const frames: LightMap[] = [];
  let start: number | undefined;
  for (let now = 0; start === undefined || now - start < FILMED_MS; now += 1000 / FPS) {
    await nextFrame(page, now - (start ?? now));
    if (await page.locator('.shx').count()) start ??= now;
    const picture = await page.screenshot({ type: 'jpeg', quality: 80 });
    if (start !== undefined) frames.push(await readLight(reader, picture));
  }
  const flashes = mostFlashes(frames, FPS, LARGE_AREA / CELL ** 2);
  expect(flashes).toBeGreaterThan(0); // or nothing was filmed
  expect(flashes).toBeLessThanOrEqual(3);
});
