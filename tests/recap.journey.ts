import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';

const MINUTE = 60_000;
const START = Date.parse('2027-02-03T16:00:00Z');

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: START });
});
afterAll(() => app.end());

const openRecaps = async (): Promise<Page> => {
  const page = await app.openAs('demo', 'recap');
  // The page would make way for an alert, which is another story.
  await page.evaluate(`localStorage.setItem('zq_live_alerts', 'off')`);
  await page.getByText('Channels checked').waitFor();
  return page;
};
const recapOf = (page: Page, home: string, away: string) =>
  page.locator('article', { hasText: home }).filter({ hasText: away }).first();
const topOf = async (card: Locator): Promise<number> => (await card.boundingBox())!.y;

/** Resolves once the clip in the player's frame is running. */
const playsInFrame = (page: Page) =>
  page
    .frameLocator('iframe')
    .locator('video')
    .evaluate(
      video => new Promise(done => video.addEventListener('timeupdate', done, { once: true })),
    );

test('a match ends, and its recap comes without moving the card under the thumb', async () => {
  const page = await openRecaps();
  const newest = recapOf(page, 'Tottenham', 'Aston Villa');
  await newest.waitFor();
  const top = await topOf(newest);
  await app.advance(50 * MINUTE);
  const recap = recapOf(page, 'Liverpool', 'Man United');
  await recap.waitFor();
  expect(Math.abs((await topOf(newest)) - top)).toBeLessThan(2);

  await recap
    .getByRole('button', { name: /^Play HIGHLIGHTS/ })
    .first()
    .click();
  await playsInFrame(page);
  await page.keyboard.press('Escape');
  expect(await page.locator('iframe').count()).toBe(0);
});

test('highlights that may not play here say why, and others are one tap away', async () => {
  const page = await openRecaps();
  const player = page.getByRole('dialog');
  const play = async (home: string, away: string): Promise<void> => {
    const card = recapOf(page, home, away);
    await card
      .getByRole('button', { name: /^Play HIGHLIGHTS/ })
      .first()
      .click();
  };
  await play('West Ham', 'Burnley');
  await player.getByText('The channel has switched off playing this video').waitFor();
  await player.getByRole('link', { name: 'Open in YouTube' }).waitFor();
  await player.getByRole('button', { name: 'Close video' }).click();

  await play('Leipzig', 'Juventus');
  await player.getByText('the channel or your country does not allow it').waitFor();
  await player.getByRole('button', { name: /^▶ beIN SPORTS/ }).click();
  await playsInFrame(page);
});
