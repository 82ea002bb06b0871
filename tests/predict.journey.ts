import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { pressLock } from './support/pressLock';
import { untilRead } from './support/readable';

const MINUTE = 60_000;
const START = Date.parse('2027-02-03T16:00:00Z');
/** Of Barcelona and Valencia. */
const KICK_OFF = START + 20 * MINUTE;

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: START });
});
afterAll(() => app.end());

const openPredict = async (name: string): Promise<Page> => {
  const page = await app.open('predict');
  await page.evaluate(() => localStorage.setItem('zq_results_popup', 'off'));
  // The strip for quick picks would lie over the cards.
  await page.addStyleTag({ content: '.quick { display: none !important }' });
  await app.signIn(page, name);
  return page;
};
const card = (page: Page, clubs: string) => page.getByRole('article', { name: clubs });
const storedPicks = (name: string) =>
  Object.values(app.game.database.read(`app_data/users/${name}/predictions`) ?? {});

test('a new player gets from choosing leagues to the first locked pick', async () => {
  const page = await openPredict('fresh');
  await page.getByRole('button', { name: 'Premier League', exact: true }).click();
  await page.getByRole('button', { name: 'La Liga' }).click();
  await page.getByRole('button', { name: 'Save 2 leagues' }).click();

  const match = card(page, 'Arsenal vs Chelsea');
  await match.getByRole('button', { name: 'Arsenal', exact: true }).click();
  await pressLock(match);
  await untilRead(match.getByText('🔒 Locked in'));
  expect(storedPicks('fresh')).toMatchObject([{ choice: 'W', confirmed: true }]);

  await page.reload();
  await match.getByText('🔒 Locked in').waitFor();
});

test('Back leads from a match to the same row of the history', async () => {
  const page = await app.openAs('demo', 'history');
  await page.getByRole('button', { name: '✅ Right' }).click();
  await page.getByText('Loading match details…').waitFor({ state: 'detached' });
  await page.getByText('How you earned it').first().dispatchEvent('click');
  const row = page.locator('.history-row').nth(15);
  const shown = async () => ({ text: await row.innerText(), place: await row.boundingBox() });
  for (const top of [600, 1200, 1800, 2400]) {
    await page.mouse.wheel(0, 600);
    await expect.poll(() => page.evaluate(() => scrollY)).toBe(top);
  }
  const before = await shown();
  await row.getByText('Open match').click();
  await page.getByRole('tab', { name: 'Chat' }).waitFor();
  await page.goBack();
  await expect.poll(shown).toEqual(before);
  await page.context().close();
});

test('a goal shows on the card of its match, and on no other', async () => {
  const page = await openPredict('demo');
  const match = card(page, 'Liverpool vs Man United');
  await match.getByText('2–1').waitFor();
  // The flash is short: the page itself keeps watch for it.
  await page.evaluate(`goalCards = new Set();
    new MutationObserver(() => {
      for (const flash of document.querySelectorAll('.mcard-goal')) goalCards.add(flash.closest('article').id);
    }).observe(document.body, { childList: true, subtree: true })`);
  await app.advance(8 * MINUTE);
  await match.getByText('3–1').waitFor();
  await expect.poll(() => page.evaluate('goalCards.size')).toBeGreaterThan(0);
  expect(await page.evaluate('[...goalCards]')).toEqual([await match.getAttribute('id')]);
});

test('a lock that comes after kick-off is refused, and nothing is stored', async () => {
  const page = await openPredict('Lina');
  const match = card(page, 'Barcelona vs Valencia');
  await match.getByRole('button', { name: 'Draw' }).click();
  const lock = match.getByRole('button', { name: /^Lock prediction/ });
  await lock.waitFor();
  // The page looks at the clock twice a minute, and the match kicks off in between.
  await lock.evaluate((button, now) => {
    Date.now = () => now;
    (button as HTMLElement).click();
  }, KICK_OFF + 1000);
  await page.getByText('Predictions for this match are closed.').waitFor();
  const picks = () => storedPicks('Lina') as { choice: string; confirmed?: boolean }[];
  // The choice itself may still be on its way.
  await expect.poll(() => picks().filter(pick => !pick.confirmed)).toMatchObject([{ choice: 'D' }]);
});

test('after the match the card says what the pick earned, and why', async () => {
  const page = await openPredict('demo');
  await app.advance(60 * MINUTE);
  await page.getByRole('button', { name: /^History/ }).click();
  const match = card(page, 'Liverpool vs Man United');
  await match.getByText(/^(✓ Correct|✗ Wrong)/).click();
  await match.getByText('Points earned').waitFor();
  expect(await match.getByText('You picked').count()).toBe(1);
});

test('on a phone in Arabic, the number of matches stands after the day', async () => {
  const page = await app.openAs('demo', 'predict', { locale: 'ar-EG' });
  const count = page.getByRole('heading', { name: 'فبراير' }).first().locator('small');
  // Torn apart, the number stands on one side of the date, and its word on the other.
  expect(await count.evaluate(text => text.getClientRects().length)).toBe(1);
  await page.context().close();
});
