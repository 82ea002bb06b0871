import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { cutOff, startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const card = (page: Page) => page.getByRole('article', { name: 'Arsenal vs Chelsea' });
const lostLine = (page: Page) => page.getByText(/^No connection · last seen at/);

const openAs = async (name: string, route: string): Promise<Page> => {
  const page = await app.open('/terms.html', { storageState: await app.deviceOf(name) });
  await page.goto(`${app.game.origin}/#/${route}`);
  return page;
};

const pickOf = async (page: Page, name: string): Promise<unknown> => {
  const id = (await card(page).getAttribute('id'))?.replace('match-', '');
  return app.game.database.read(`app_data/users/${name}/predictions/${id}`);
};

test('a pick locked without a line is sent until there is one, and never shown as locked before', async () => {
  const page = await openAs('Lina', 'predict');
  await card(page).getByRole('button', { name: 'Draw' }).click();
  await vi.waitFor(async () => expect(await pickOf(page, 'Lina')).toMatchObject({ choice: 'D' }));

  await page.context().setOffline(true);
  await card(page)
    .getByRole('button', { name: /^Lock prediction/ })
    .click();
  await card(page).getByRole('button', { name: 'Sending your pick…' }).waitFor();
  await page.clock.fastForward(3000);
  await lostLine(page).waitFor();
  expect(await pickOf(page, 'Lina')).not.toHaveProperty('confirmed');

  await page.context().setOffline(false);
  await card(page).getByText('🔒 Locked in').waitFor();
  expect(await pickOf(page, 'Lina')).toMatchObject({ choice: 'D', confirmed: true });
  await lostLine(page).waitFor({ state: 'hidden' });
});

test('with the sockets blocked, the app stays, says so, and claims nothing', async () => {
  const page = await app.open('/terms.html', { storageState: await app.deviceOf('Karim') });
  await cutOff(page);
  await page.goto(`${app.game.origin}/#/predict`);
  await page.locator('#page').waitFor();
  await page.clock.fastForward(5000);
  await lostLine(page).waitFor();
  await page.getByRole('link', { name: 'Home' }).first().click();
  await page.getByRole('heading', { name: 'Karim' }).waitFor();
  await page.context().unrouteAll();
});

test('signing out and in again in one tab takes the other one along', async () => {
  const first = await openAs('demo', 'settings');
  const second = await first.context().newPage();
  await second.goto(`${app.game.origin}/#/settings`);
  await second.locator('#page').waitFor();
  for (let round = 0; round < 6; round += 1) {
    const [one, other] = round % 2 ? [second, first] : [first, second];
    await one.locator('#page').getByRole('button', { name: 'Sign out' }).click();
    await other.getByLabel('Username').waitFor();
    await app.signIn(one, 'demo');
    await other.locator('#page').waitFor();
    await one.waitForTimeout(1500);
    expect(await one.getByLabel('Username').count()).toBe(0);
    expect(await other.getByLabel('Username').count()).toBe(0);
  }
});

test('a new password elsewhere leads to the sign-in form, with the reason', async () => {
  const page = await openAs('Salma', 'predict');
  await card(page).waitFor();
  await app.game.accounts.setPassword('Salma', 'another-password');
  await page.getByText(/^You were signed out because this sign-in was ended/).waitFor();
});
