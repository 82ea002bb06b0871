import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { OWNER_NAME } from '../src/domain/people/owner';
import { startApp, type TestApp } from './support/app';

let app: TestApp;
beforeAll(async () => {
  app = await startApp();
});
afterAll(() => app.end());

const WIDE = { viewport: { width: 1280, height: 800 } };
const friendsLeagues = (page: Page) => page.getByRole('button', { name: 'Friends leagues' });
const players = (page: Page) => page.getByRole('list', { name: 'Ranking' }).getByRole('listitem');

test('a league made in one browser is joined in another, and left again', async () => {
  const [owner, friend] = [await app.open('leaderboard', WIDE), await app.open('leaderboard')];
  await owner.evaluate(() => localStorage.setItem('zq_results_popup', 'off'));
  await app.signIn(owner, OWNER_NAME);
  await friendsLeagues(owner).click();
  await owner.getByLabel('League name').fill('Sunday crew');
  await owner.getByRole('button', { name: 'Create' }).click();
  await owner.getByRole('heading', { name: 'Sunday crew' }).waitFor();
  const code = (await owner.locator('.league-code').textContent()) ?? '';
  // As on a phone that reaches the server without HTTPS.
  await owner.evaluate(() => Object.defineProperty(navigator, 'clipboard', { value: undefined }));
  await owner.getByRole('button', { name: 'Copy' }).click();
  await owner.getByText('Code copied.').waitFor();

  await app.signIn(friend, 'Nadia');
  await friendsLeagues(friend).click();
  const field = friend.getByLabel('League code');
  const join = friend.getByRole('button', { name: 'Join' });
  await field.fill('QQQQQQ');
  await join.click();
  await friend.getByText('No league with that code.').waitFor();
  // As a friend would copy it from a screen.
  await field.fill(`${code.slice(0, 3)}-${code.slice(3)}`.toLowerCase());
  await join.click();
  await friend.getByRole('heading', { name: 'Sunday crew' }).waitFor();
  await expect.poll(() => players(friend).count()).toBe(2);
  expect(await players(friend).last().textContent()).toContain('Nadia (you)');

  await friendsLeagues(owner).click();
  await owner.getByRole('button', { name: /Sunday crew.*2 players/ }).click();
  await players(owner).getByText('Nadia').waitFor();

  await friend.getByRole('button', { name: 'Leave this league' }).click();
  await friend.getByText('No leagues yet.').waitFor();
});

test('new results are shown once, not twice', async () => {
  const page = await app.open();
  await app.signIn(page, 'demo');
  const results = page.getByText('PP earned');
  await results.waitFor();
  const gotIt = page.getByRole('button', { name: 'Got it' });
  await gotIt.waitFor();
  /** Such as "Burnley v Crystal Palace". */
  const matchesShown = async (): Promise<string[]> =>
    (await page.locator('dialog').allInnerTexts())
      .flatMap(text => text.split('\n'))
      .filter(line => line.includes(' v '));
  const first = await matchesShown();
  expect(first.length).toBeGreaterThan(0);
  await gotIt.click();
  await results.waitFor({ state: 'detached' });
  // The closed window steps back in the history, which would cancel a reload that comes at once.
  await expect.poll(() => page.evaluate(() => history.state?.level?.windows ?? 0)).toBe(0);

  await page.reload();
  await page.locator('#page').waitFor();
  // Longer than the app waits before it opens something for which it wasn't the right moment.
  await page.waitForTimeout(4000);
  const second = await matchesShown();
  expect(second.filter(match => first.includes(match))).toEqual([]);
});
