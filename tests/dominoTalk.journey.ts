import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';

/** Talk at the dominoes table, without movement: what is said is there all the same. */

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: Date.UTC(2027, 0, 4, 19) });
});
afterAll(() => app?.end());

const sitDown = async (banter: string, settings: Record<string, string> = {}): Promise<Page> => {
  const device = structuredClone(await app.deviceOf('Farah'));
  const stored = Object.entries({ 'domino.tut': '1', 'domino.pace': 'fast', ...settings });
  device.origins[0]!.localStorage.push(...stored.map(([name, value]) => ({ name, value })));
  const page = await app.open('games/domino', { storageState: device });
  await page.locator('.dm-menu .primary').click();
  // Alone against one bot, most of what it says is for the player.
  for (const choice of ['mode solo', 'seats 2', `banter ${banter}`]) {
    const [field, value] = choice.split(' ');
    await page.locator(`[data-seg="${field}"] [data-v="${value}"]`).click();
  }
  await page.locator('[data-act="go"]').click();
  await page.locator('.dm-hand').waitFor();
  return page;
};

/** Plays whatever fits until a certain thing can be seen. Time passes quickly meanwhile. */
const playUntil = async (page: Page, sight: string): Promise<void> => {
  for (let second = 0; second < 400; second++) {
    if (await page.locator(sight).count()) return;
    const next = page.locator('.dm-overlay .primary');
    if (await next.count()) await next.click();
    if (await page.locator('.dm-hand.myturn .ok').count()) {
      await page.keyboard.press('ArrowRight');
      await page.keyboard.press('Enter');
    }
    await page.clock.runFor(700);
  }
  throw new Error(`Never seen: ${sight}`);
};

test('a bot at a spicy table answers a typed line, of which only the tone was sent to the server', async () => {
  const page = await sitDown('spicy');
  await playUntil(page, '.dm-chips');
  await page.getByRole('button', { name: 'Say something' }).click();
  const field = page.getByRole('textbox', { name: 'Say something' });
  await page.clock.runFor(100);
  await field.fill('qwrt');
  const send = page.getByRole('button', { name: 'Send' });
  expect(await send.isDisabled()).toBe(true);
  await field.fill('ya basha, that was pure luck');
  await page.getByText('The bots will read this as Lucky you').waitFor();
  await field.press('Enter');
  const own = page.locator('.dm-bubble[data-seat="0"]:not(.big)');
  await own.waitFor();
  expect(await own.textContent()).not.toContain('basha');

  // A bot that has meanwhile turned to somebody else may ignore the line: then it answers the next one.
  const typing = page.locator('.dm-bubble.typing');
  for (let tries = 0; tries < 5; tries++) {
    await page.clock.runFor(1_500);
    if (await typing.count()) break;
    await playUntil(page, '.dm-chips');
    await page.locator('.dm-chips .row button').first().click();
  }
  expect(await typing.count()).toBe(1);
  await playUntil(page, '.dm-bubble.line.t-s');
  await page.context().close();
});

test('in Arabic, words and quick replies run from right to left', async () => {
  const page = await sitDown('savage', { 'domino.lang': 'ar' });
  await playUntil(page, '.dm-chips');
  const line = page.locator('.dm-bubble.line');
  expect(await line.getAttribute('dir')).toBe('rtl');
  expect(await line.textContent()).toMatch(/[ء-ي]/);
  expect(await page.locator('.dm-chips .row').getAttribute('dir')).toBe('rtl');
  await page.context().close();
});

test('where movement is reduced nothing flies, and the result comes by itself', async () => {
  const page = await sitDown('off');
  expect(await page.locator('.dm-dealt').count()).toBe(0);
  await playUntil(page, '.dm-overlay');
  expect(await page.locator('.dm-finale, .dm-count, .dm-spark').count()).toBe(0);
  // The style sheet that comes with the show at the end.
  expect(await page.locator('#dm-css-finale').count()).toBe(0);
  // What is moved gets there at once: words are placed beside it.
  const moved = await page
    .locator('.dm-zone')
    .first()
    .evaluate(element => {
      const zone = element as HTMLElement;
      const before = zone.offsetLeft;
      zone.style.left = `${Number.parseFloat(zone.style.left) + 50}px`;
      return zone.offsetLeft - before;
    });
  expect(moved).toBe(50);
  await page.context().close();
});
