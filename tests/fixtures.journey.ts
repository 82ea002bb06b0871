import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { cutOff, startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const openAs = (name: string, route = 'fixtures'): Promise<Page> => app.openAs(name, route);
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const leagues = (page: Page): Promise<string[]> =>
  page.getByRole('tablist', { name: 'Leagues' }).getByRole('tab').allTextContents();

test('the chosen leagues are kept on the device and in the account, and picks stay as they are', async () => {
  const page = await openAs('fresh');
  await page.getByRole('button', { name: 'Choose my leagues' }).last().click();
  await page.getByRole('button', { name: 'La Liga', exact: true }).click();
  await page.getByRole('button', { name: 'Egyptian Premier League' }).click();
  await page.getByRole('button', { name: 'Save 2 leagues' }).click();
  const account = () => app.game.database.read('app_data/users/fresh') as Record<string, unknown>;
  await expect.poll(() => account().fixLeagues).toEqual([2014, 9001]);
  expect(account().leagues).toBeUndefined();

  // The first of the leagues takes the place of the one shown before.
  await tab(page, 'Table').click();
  await page.getByRole('row', { name: /Barcelona/ }).waitFor();
  expect(await leagues(page)).toEqual(['La Liga', 'Egyptian Premier League']);

  await cutOff(page);
  await page.reload();
  await page.getByRole('button', { name: 'Change my leagues' }).waitFor();
  await page.context().close();
});

test('both tabs know the live list, and a row opens its match but not from its clubs', async () => {
  const page = await openAs('demo');
  const row = page.getByRole('listitem').filter({ hasText: 'Man United' }).first();
  const news = async () => /\d+ – \d+LIVE .*'/.exec((await row.textContent()) ?? '')?.[0];
  // Only the live list has the minute; without it, pages guess.
  await expect.poll(news).toMatch(/LIVE \d/);
  const today = await news();
  await tab(page, 'Fixtures').click();
  const history = page.getByRole('button', { name: /^History · \d+ earlier results$/ });
  await history.waitFor();
  await expect.poll(news).toBe(today);

  const opener = row.getByRole('button', { name: /open match details/ });
  await opener.press('Enter');
  await page.getByRole('dialog', { name: 'Match details' }).waitFor();
  await page.keyboard.press('Escape');
  await expect.poll(() => opener.evaluate(own => own === document.activeElement)).toBe(true);
  await history.click();
  await row.getByRole('link', { name: 'Man United' }).press('Enter');
  await page.getByRole('heading', { name: 'Man United', exact: true }).waitFor();
  expect(await page.getByRole('dialog').count()).toBe(0);

  // The way back leads to the tab that was open.
  await page.goBack();
  await page.getByRole('button', { name: 'Hide history' }).waitFor();
  await page.context().close();
});

test('tables and scorers show what a league has', async () => {
  const page = await openAs('demo');
  const choose = (name: string) => tab(page, name).click();
  await choose('Table');
  await choose('UEFA Nations League');
  await page.getByRole('heading', { name: 'Group A2' }).waitFor();
  expect(await page.getByRole('table').count()).toBe(2);

  await choose('Top scorers');
  await choose('Egyptian Premier League');
  await page.getByText(/^Counted from the goals in finished matches since \w{3} \d+\. /).waitFor();
  expect(await page.getByRole('columnheader').allTextContents()).toEqual(['#', 'Player', 'G']);
  await choose('Premier League');
  await page.getByRole('button', { name: 'Assists' }).click();
  expect(await page.getByRole('row').nth(1).getByRole('cell').nth(2).textContent()).not.toBe('0');
  await page.context().close();
});

test('a card of the Predict page leads to the details of its match', async () => {
  const page = await openAs('demo', 'predict');
  await page
    .getByRole('button', { name: /^Rivalry and details/ })
    .first()
    .click();
  await page.getByRole('dialog', { name: 'Match details' }).waitFor();
  await page.context().close();
});
