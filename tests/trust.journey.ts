import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createResetLinks } from '../backend/accounts/resetLinks';
import { LOGIN_ATTEMPTS_KEY } from '../src/core/session/loginAttempts';
import { CHOSEN_ANEW } from '../src/domain/picks/chosenAnew';
import { cutOff, enterForm, startApp, type TestApp } from './support/app';
import { pressLock } from './support/pressLock';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const card = (page: Page) => page.getByRole('article', { name: 'Arsenal vs Chelsea' });
const lostLine = (page: Page) => page.getByText(/^No connection · last seen at/);
const lateLine = (page: Page) => page.getByText(/^Slow connection · last seen at/);
const signInForm = (page: Page) => page.getByLabel('Username');

const openAs = async (name: string, route: string): Promise<Page> => {
  const page = await app.openAs(name, '/terms.html');
  await page.goto(`${app.game.origin}/#/${route}`);
  return page;
};

const storedPick = async (page: Page, name: string): Promise<unknown> => {
  const id = (await card(page).getAttribute('id'))?.replace('match-', '');
  return app.game.database.read(`app_data/users/${name}/predictions/${id}`);
};

test('a lock without a line says so, is sent as soon as there is one, and isn’t shown as locked before', async () => {
  const page = await openAs('Lina', 'predict');
  await card(page).getByRole('button', { name: 'Draw' }).click();
  // The lock goes out once the page has its line and its sign-in, which takes longer on a busy machine.
  await vi.waitFor(
    async () => expect(await storedPick(page, 'Lina')).toMatchObject({ choice: 'D' }),
    { timeout: 15_000 },
  );

  await page.context().setOffline(true);
  await pressLock(card(page));
  await card(page).getByText('Not locked yet').waitFor();
  await page.getByText('Could not lock your prediction. Check your connection.').waitFor();
  await lostLine(page).waitFor();
  expect(await storedPick(page, 'Lina')).not.toHaveProperty('confirmed');

  await page.context().setOffline(false);
  await card(page).getByText('🔒 Locked in').waitFor();
  expect(await storedPick(page, 'Lina')).toMatchObject({ choice: 'D', confirmed: true });
  await lostLine(page).waitFor({ state: 'hidden' });
  expect(await page.getByRole('alert').count()).toBe(0);
});

test('a lock leaves alone what another device chose a moment before', async () => {
  const here = await app.openAs('Yusuf', '/terms.html');
  let isNewsLate = false;
  let heard = '';
  await takeSockets(here, socket => {
    const server = socket.connectToServer();
    // Answers still come: without them, the page would rightly say that there is no line.
    server.onMessage(message => {
      const isNews = String(message).includes('predictions');
      if (isNews && isNewsLate) return;
      if (isNews) heard += message;
      socket.send(message);
    });
  });
  await here.goto(`${app.game.origin}/#/predict`);
  const arsenal = card(here).getByRole('button', { name: 'Arsenal', exact: true });
  await arsenal.waitFor();
  heard = '';
  await arsenal.click();
  // Its own choice has come back before the news stops.
  await expect.poll(() => heard).toContain('"W"');
  isNewsLate = true;
  const there = await openAs('Yusuf', 'predict');
  await card(there).getByRole('button', { name: 'Draw' }).click();
  await expect.poll(() => storedPick(here, 'Yusuf')).toMatchObject({ choice: 'D' });

  // Not `pressLock`: once the refusal is there, another press is meant.
  const lock = card(here).getByRole('button', { name: /^(?:Lock prediction|Press again)/ });
  await vi.waitFor(
    () => Promise.all([here.waitForRequest('**/api/lock', { timeout: 5000 }), lock.click()]),
    { timeout: 30_000 },
  );
  await here.getByText(CHOSEN_ANEW).waitFor();
  await card(here).getByRole('button', { name: 'Draw', pressed: true }).waitFor();
  expect(await storedPick(here, 'Yusuf')).not.toHaveProperty('confirmed');
  await pressLock(card(here));
  await card(there).getByText('🔒 Locked in').waitFor();
  expect(await storedPick(here, 'Yusuf')).toMatchObject({ choice: 'D', confirmed: true });
});

test('with the sockets blocked, the app shows what it knows and says so', async () => {
  const page = await app.openAs('Karim', '/terms.html');
  await cutOff(page);
  await page.goto(`${app.game.origin}/#/settings`);
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await page.clock.fastForward(10_000);
  // The app's files still arrive.
  await lateLine(page).waitFor();
  expect(await signInForm(page).count()).toBe(0);
});

test('signing out and in again at once in one of five tabs takes the others along', async () => {
  const first = await openAs('demo', 'settings');
  const tabs = [first];
  while (tabs.length < 5) {
    const next = await first.context().newPage();
    await next.goto(`${app.game.origin}/#/settings`);
    await next.locator('#page').waitFor();
    tabs.push(next);
  }
  for (const one of [first, tabs[3]!]) {
    const others = tabs.filter(tab => tab !== one);
    await one.bringToFront();
    await one.locator('#page').getByRole('button', { name: 'Sign out' }).click();
    await app.signIn(one, 'demo');
    await Promise.all(others.map(other => other.locator('#page').waitFor()));
    // A tab that signs the others out does so when it next looks at the shared sign-in.
    await one.waitForTimeout(2000);
    for (const tab of tabs) expect(await signInForm(tab).count()).toBe(0);
  }
});

test('a browser that loses its object database, as on a full phone, signs nobody out', async () => {
  const { cookies, origins } = await app.deviceOf('Yusuf');
  const left = origins.map(({ origin, localStorage }) => ({ origin, localStorage }));
  const page = await app.open('/#/settings', { storageState: { cookies, origins: left } });
  await page.getByText('🔒 on (Yusuf)').waitFor();
});

test('a new password ends the sign-ins everywhere, each says why, and nothing typed is lost', async () => {
  const elsewhere = await openAs('Farah', 'settings');
  const here = await openAs('Farah', 'settings');
  const address = elsewhere.getByLabel('New e-mail address');
  await address.fill('farah@example.org');

  // Most people who need a new password have tried the old one too often.
  const tries = JSON.stringify({ Farah: { count: 5, until: app.game.clock() + 600_000 } });
  await here.evaluate(`localStorage.setItem('${LOGIN_ATTEMPTS_KEY}', '${tries}')`);
  const token = await createResetLinks(app.game.database, app.game.clock).make('Farah');
  await here.goto(`${app.game.origin}/?reset=${token}`);
  await here.getByLabel('New password').fill('a-new-password');
  await here.getByRole('button', { name: 'Save new password' }).click();
  await here.getByText('Password changed for Farah.').waitFor();
  expect(await signInForm(here).inputValue()).toBe('Farah');
  await elsewhere.getByText('You were signed out because this sign-in was ended').waitFor();
  await enterForm(elsewhere, 'Farah', 'a-new-password');
  await address.waitFor();
  expect(await address.inputValue()).toBe('farah@example.org');
  await enterForm(here, 'Farah', 'a-new-password');
});

test('Back closes a window, and finds a page with the tab that was open', async () => {
  const page = await openAs('Yusuf', 'leaderboard');
  const friends = page.getByRole('button', { name: 'Friends leagues' });
  await friends.click();
  await page.goto(`${app.game.origin}/#/settings`);
  await page
    .getByRole('button', { name: /what.s new/i })
    .first()
    .click();
  const dialog = page.getByRole('dialog');
  await dialog.waitFor();
  await page.goBack();
  await dialog.waitFor({ state: 'detached' });
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await page.goBack();
  await friends.waitFor();
  expect(await friends.getAttribute('aria-pressed')).toBe('true');
});
