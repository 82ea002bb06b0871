import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { FEATURES } from '../src/domain/app/pages';
import { OWNER_NAME } from '../src/domain/people/owner';
import { cutOff, PASSWORD, startApp, type TestApp } from './support/app';

let app: TestApp;
beforeAll(async () => {
  app = await startApp();
});
afterAll(() => app.end());

const heading = (page: Page) => page.getByRole('heading', { level: 1 });
const bar = (page: Page) => page.getByRole('navigation', { name: 'Primary' });
const submit = (page: Page) => page.locator('form button[type=submit]').click();

test('a new player registers, lands on home and stays signed in', async () => {
  const page = await app.open();
  await page.getByRole('button', { name: 'Create account' }).first().click();
  await page.getByLabel('Username').fill('Nadia');
  await page.getByLabel('Email').fill('nadia');
  await page.getByLabel('Password').fill('a good one');
  await submit(page);
  // The message is at the field that it is about, which is ready to be corrected.
  const email = page.getByLabel('Email');
  await page.getByText('Valid email required.').waitFor();
  expect(await email.evaluate(field => field === document.activeElement)).toBe(true);

  await email.fill('nadia@example.org');
  await submit(page);
  await heading(page).getByText('Nadia').waitFor();

  await page.reload();
  await heading(page).getByText('Nadia').waitFor();

  await cutOff(page);
  await page.reload();
  await heading(page).getByText('Nadia').waitFor();
  await page.getByText('Loyalty points').waitFor();
});

test('five wrong passwords lock the name on this device', async () => {
  const page = await app.open();
  await app.game.accounts.ensure('Hadi', { password: PASSWORD });
  await page.getByLabel('Username').fill('Hadi');
  const answers: (string | null)[] = [];
  for (let tries = 0; tries < 6; tries += 1) {
    await page.getByLabel('Password').fill(`guess ${tries}`);
    await submit(page);
    await page.locator('form button[type=submit]:enabled').waitFor();
    answers.push(await page.getByRole('alert').textContent());
  }
  const wrong = 'Wrong username or password.';
  expect(answers).toEqual([
    wrong,
    wrong,
    `${wrong} 2 attempts left.`,
    `${wrong} 1 attempt left.`,
    wrong,
    'Too many attempts. Try again in 10 min.',
  ]);
});

test('a cup tie that waits for its teams breaks no page', async () => {
  const now = app.game.clock();
  const tie = {
    id: 990_001,
    leagueId: 2001,
    utcDate: new Date(now + 3_600_000).toISOString(),
    status: 'TIMED',
    stage: 'SEMI_FINALS',
    competition: { id: 2001, name: 'Champions League' },
  };
  const lists = ['cache_v2/fixtures/2001/data', 'cache_v2/live/matches'];
  const writes = lists.map(path => {
    const count = Object.keys(app.game.database.read(path) ?? {}).length;
    return [`${path}/${count}`, tie] as const;
  });
  await app.game.database.writeAll(Object.fromEntries(writes));
  const page = await app.openAs('demo');
  for (const { id } of FEATURES.filter(row => !row.adminOnly && !row.hidden)) {
    await page.evaluate(`location.hash = '#/${id}'`);
    await page.locator('#page h1').waitFor();
    expect(await page.getByText('Something went wrong').count()).toBe(0);
  }
});

test('a page that fails keeps the others working', async () => {
  // Some files are fetched as soon as the app opens.
  const page = await app.open('/terms.html');
  await page.route(/ProfilePage-.*\.js/, route =>
    route.fulfill({
      contentType: 'text/javascript',
      body: 'export default () => { throw new Error("broken on purpose") }',
    }),
  );
  // Everything that is shown beside the pages is missing as well.
  const missing = page.waitForEvent('requestfailed');
  await page.route(/pop-ups-.*\.js/, route => route.abort());
  await page.goto(app.game.origin);
  await app.signIn(page, 'Nobuko');
  await missing;
  await bar(page).getByText('Me', { exact: true }).click();
  await page.getByRole('heading', { name: 'Something went wrong in My profile' }).waitFor();
  await bar(page).getByText('Home').click();
  await heading(page).getByText('Nobuko').waitFor();
});

test('maintenance stops everybody but the owner', async () => {
  const [player, owner] = [await app.open(), await app.open()];
  await app.signIn(player, 'Sami');
  await app.signIn(owner, OWNER_NAME);
  const control = 'app_data/branding/control';
  await app.game.database.write(control, { maintenance: { on: true, text: 'Back at noon.' } });
  await player.getByText('Back at noon.').waitFor();
  expect(await heading(owner).textContent()).toContain(OWNER_NAME);
  await app.game.database.write(control, null);
  await heading(player).getByText('Sami').waitFor();
});

test('the next person on a phone has a session of their own', async () => {
  const page = await app.open('settings');
  await app.signIn(page, 'Anna');
  // What is open when somebody leaves has an entry of its own in the browser's history.
  await page.getByRole('button', { name: 'Delete my account…' }).click();
  await page.evaluate(`window.isAnnas = true`);
  await page.locator('#page').getByRole('button', { name: 'Sign out' }).click();
  await app.signIn(page, 'Ben');
  expect(page.url()).toBe(`${app.game.origin}/`);
  expect(await page.evaluate(`window.isAnnas`)).toBeUndefined();
  // Without the remembered account, only the database can tell that Ben is still signed in.
  await page.evaluate(() => localStorage.removeItem('trovalo:lastuser:Ben'));
  await page.reload();
  await heading(page).getByText('Ben').waitFor();
  expect(await page.evaluate(() => localStorage.getItem('trovalo:lastuser:Anna'))).toBeNull();
});

test('the keyboard alone leads from sign-in to a page', async () => {
  const page = await app.open('', { viewport: { width: 1280, height: 800 } });
  await app.game.accounts.ensure('Ola', { password: PASSWORD });
  const focused = () => page.evaluate(() => document.activeElement?.textContent?.trim());
  const tabTo = async (name: string): Promise<void> => {
    for (let steps = 0; steps < 30 && (await focused()) !== name; steps += 1) {
      await page.keyboard.press('Tab');
    }
    expect(await focused()).toBe(name);
  };
  await tabTo('Create account');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Ola');
  await page.keyboard.press('Tab');
  await page.keyboard.type(PASSWORD);
  await page.keyboard.press('Enter');
  await heading(page).getByText('Ola').waitFor();
  const tour = page.getByRole('dialog', { name: 'Welcome tour' });
  await tour.waitFor();
  await page.keyboard.press('Escape');
  await tour.waitFor({ state: 'detached' });

  await tabTo('⚙️Settings');
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  // The focus has moved on into the page.
  await tabTo('Light');
  await page.keyboard.press('Enter');
  expect(await page.locator('html').getAttribute('data-theme')).toBe('light');
});

test('a link pressed while a window is closing leads on', async () => {
  const page = await app.openAs('demo', 'settings', { viewport: { width: 1280, height: 800 } });
  await page.getByRole('button', { name: /^🆕 What's new/ }).click();
  await page.getByRole('dialog').waitFor();
  await page.evaluate(`{
    const go = history.go.bind(history);
    history.go = by => {
      history.go = go;
      go(by);
      document.querySelector('a[href="#/predict"]').click();
    };
  }`);
  await page.keyboard.press('Escape');
  // The browser still goes back, and has to be led forward again.
  await page.waitForTimeout(1000);
  expect(page.url()).toMatch(/#\/predict$/);
  await page.getByRole('heading', { name: 'Predict' }).waitFor();
  await page.goBack();
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await page.context().close();
});

test('Back and Forward return to the page, and to the same place on it', async () => {
  const page = await app.open('settings', { viewport: { width: 390, height: 500 } });
  await app.signIn(page, 'Ziad');
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await page.mouse.wheel(0, 240);
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(240);

  await bar(page).getByText('Home').click();
  await heading(page).getByText('Ziad').waitFor();
  expect(await page.evaluate(() => scrollY)).toBe(0);
  await page.goBack();
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(240);
  await page.goForward();
  await heading(page).getByText('Ziad').waitFor();
});
