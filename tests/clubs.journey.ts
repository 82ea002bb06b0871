import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { stopClock } from './support/stopClock';

const LIVERPOOL = 'clubs/5111';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const scrollTop = (page: Page): Promise<number> => page.evaluate(() => Math.round(scrollY));

test('a club opens over the grid at its top, and the grid stays where it was left', async () => {
  const page = await app.openAs('demo', 'clubs');
  await page.getByRole('tab', { name: 'La Liga' }).click();
  const tile = page.getByRole('button', { name: 'Valencia', exact: true });
  await tile.scrollIntoViewIfNeeded();
  const left = await scrollTop(page);
  expect(left).toBeGreaterThan(0);

  await tile.click();
  await page.getByRole('heading', { name: 'Valencia', exact: true }).waitFor();
  expect([await scrollTop(page), new URL(page.url()).hash]).toEqual([0, '#/clubs']);

  // The phone's own "Back" does the same as the page's button.
  await page.goBack();
  await tile.waitFor();
  expect(await scrollTop(page)).toBe(left);
  expect(await tile.evaluate(own => own === document.activeElement)).toBe(true);
  await tile.click();
  await page.getByRole('button', { name: 'All clubs' }).click();
  await tile.waitFor();
  expect(await scrollTop(page)).toBe(left);

  await tile.click();
  await page.getByRole('tab', { name: 'Matches' }).click();
  await page
    .getByRole('button', { name: /Valencia.* open match details/ })
    .first()
    .click();
  await page.getByRole('dialog', { name: 'Match details' }).waitFor();
  await page.keyboard.press('Escape');

  // A second tap on a face reaches nothing that lies beneath.
  await page.getByRole('tab', { name: 'Squad' }).click();
  const face = page.getByRole('tabpanel', { name: 'Squad' }).locator('article button').first();
  const player = (await face.textContent())!;
  await stopClock(page);
  await face.dblclick();
  await page.clock.resume();
  await page.getByRole('heading', { name: player, level: 1 }).waitFor();
  await page.goBack();
  await page.getByRole('heading', { name: 'Valencia', exact: true }).waitFor();
  await page.context().close();
});

test('the tab “Clubs” closes a club, and Back then leaves the grid', async () => {
  const page = await app.openAs('demo', 'home');
  const sections = page.getByRole('navigation', { name: 'Explore sections' });
  const tile = page.getByRole('button', { name: 'Arsenal', exact: true });
  await page.getByRole('link', { name: 'Explore' }).click();
  await tile.click();
  await page.getByRole('heading', { name: 'Arsenal', exact: true }).waitFor();
  await sections.getByRole('link', { name: 'Clubs' }).click();
  await tile.waitFor();

  // One press of the page's own button is enough as well, whatever is open.
  await tile.click();
  await page.getByRole('button', { name: 'Alert settings' }).click();
  await page.getByRole('button', { name: 'All clubs' }).click();
  await tile.waitFor();
  await page.goBack();
  await page.getByRole('region', { name: 'My clubs' }).waitFor();
  await page.context().close();
});

test('following a club is stored, with the events to be told about', async () => {
  const page = await app.openAs('fresh', LIVERPOOL);
  await page.getByRole('button', { name: 'Follow', exact: true }).click();
  await page.getByRole('button', { name: 'Alert settings' }).click();
  await page.getByLabel('Goals').uncheck();
  const stored = () => app.game.database.read('app_data/users/fresh/follows/5111');
  await expect.poll(stored).toEqual({ goals: false, trovalo: true, fulltime: true });

  await page.reload();
  await page.getByRole('button', { name: 'Following' }).click();
  await page.getByRole('button', { name: 'Follow', exact: true }).waitFor();
  await expect.poll(stored).toBeNull();
  await page.context().close();
});

test('a banner that an editor uploads appears in another browser, until it is taken back', async () => {
  const cover = (page: Page) => page.locator('header img[data-kind=uploaded]');
  const editor = await app.openAs('Lina', LIVERPOOL);
  await editor.getByLabel('Upload a club banner').setInputFiles('public/icons/i512.png');
  await editor.getByRole('button', { name: 'Save picture' }).click();
  await editor.getByText('Saved for everybody.').waitFor();
  await cover(editor).waitFor();

  const reader = await app.openAs('demo', LIVERPOOL);
  await cover(reader).waitFor();
  expect(await reader.getByText('Edit club banner').count()).toBe(0);

  await editor.getByRole('button', { name: 'Use the automatic picture' }).click();
  await editor.getByText('Back to the automatic picture.').waitFor();
  await reader.reload();
  await reader.locator('header img[data-shown]').waitFor();
  expect(await cover(reader).count()).toBe(0);
  await Promise.all([editor, reader].map(page => page.context().close()));
});

test('Back leads to the list as it was left, and the keyboard to its link', async () => {
  const page = await app.openAs('demo', 'fixtures');
  await page.getByRole('tab', { name: 'Top scorers' }).click();
  const scorers = page.getByRole('table', { name: 'Top scorers' }).getByRole('row');
  const player = scorers.nth(22).getByRole('link').first();
  const name = (await player.textContent())!;
  await player.focus();
  const left = await scrollTop(page);
  expect(left).toBeGreaterThan(0);
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name, level: 1 }).waitFor();
  expect(await scrollTop(page)).toBe(0);
  await page.goBack();
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toBe(name);
  expect(await scrollTop(page)).toBe(left);

  // The name of the club below leads to it, and its squad remembers what was searched for there.
  await scorers.nth(22).getByRole('link').nth(1).click();
  await page.getByRole('tab', { name: 'Squad' }).click();
  await page.getByRole('searchbox', { name: 'Search player' }).fill(name);
  await page.getByRole('tabpanel', { name: 'Squad' }).getByRole('button', { name }).click();
  await page.getByRole('button', { name: 'Report wrong photo' }).click();
  await page.getByText('Thanks. The admin will check this picture.').waitFor();
  await page.getByRole('button', { name: 'Back', exact: false }).click();
  const search = page.getByRole('searchbox', { name: 'Search player' });
  await expect.poll(() => search.inputValue()).toBe(name);
  await page.context().close();
});

test('eleven faces and names fit the smallest phone', async () => {
  const page = await app.openAs('demo', LIVERPOOL);
  await page.setViewportSize({ width: 320, height: 640 });
  await page.getByRole('tab', { name: 'Squad' }).click();
  await page.getByRole('tab', { name: 'Pitch' }).click();
  const players = page.locator('button:has(> .player-photo + i)');
  await expect.poll(() => players.count()).toBe(11);
  const cut = await players.evaluateAll(all =>
    all
      .filter(player => {
        const name = player.querySelector('b')!;
        const box = name.getBoundingClientRect();
        return name.scrollWidth > name.clientWidth || box.left < 0 || box.right > innerWidth;
      })
      .map(player => player.textContent),
  );
  expect(cut).toEqual([]);
  await page.context().close();
});
