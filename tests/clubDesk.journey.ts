import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { clubOfCode } from '../backend/football/clubs';
import { SAVE_TIMEOUT_MS } from '../src/core/database/firebaseAdapter';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name }).click();

const club = clubOfCode('ZED');
const FACTS = `app_data/clubfacts/${club.id}`;

/** Some of the page's questions to the database never arrive. */
const tapLine = async (page: Page, isLost: (message: string) => boolean): Promise<void> => {
  await takeSockets(page, socket => {
    const server = socket.connectToServer();
    socket.onMessage(message => {
      if (!isLost(String(message))) server.send(message);
    });
  });
  await page.reload();
};

/** For what the page says once it has waited long enough for an answer. */
const waitLongFor = (page: Page, text: string): Promise<void> =>
  vi.waitFor(
    async () => {
      await page.clock.fastForward(SAVE_TIMEOUT_MS);
      expect(await page.getByText(text).isVisible()).toBe(true);
    },
    { timeout: 10_000, interval: 200 },
  );

test('typed facts that couldn’t be read are not overwritten', async () => {
  const page = await app.openAs('Lina', 'admin-clubs');
  let isLost = true;
  await tapLine(page, message => isLost && message.includes('clubfacts'));
  await press(page, 'Egyptian Premier League');
  const zed = page.getByRole('button', { name: /^ZED/ });
  // Any earlier, before the clubs are there, they would time out as well.
  await zed.waitFor();
  await waitLongFor(page, 'Could not load the typed facts.');
  expect(await zed.isDisabled()).toBe(true);
  isLost = false;
  await press(page, 'Retry');
  await zed.click();
  expect(await page.getByLabel('Stadium', { exact: true }).inputValue()).toBe(
    'Cairo International Stadium',
  );
  await page.context().close();
});

test('what a helper types about a club shows on its page', async () => {
  const page = await app.openAs('Lina', 'admin-clubs');
  await press(page, 'Egyptian Premier League');
  await press(page, /^ZED/);
  const capacity = page.getByLabel('Stadium capacity');
  await capacity.fill('450');
  await press(page, 'Save');
  await page.getByText('Stadium capacity: a whole number from 500 to 200000').waitFor();
  await capacity.fill('45,000');
  await page.getByLabel('Website').fill('http://zed.example');
  // Another club's editor closes this one, and loses nothing.
  await press(page, /^Ceramica/);
  await press(page, /^ZED.*Not saved yet/);
  await page.getByLabel('Head coach').fill('Hany Ramadan');
  await page.getByLabel('Head coach').press('Enter');
  await page.getByRole('button', { name: /^ZED 88%.*Missing: Coach nationality$/ }).waitFor();
  expect(app.game.database.read(FACTS)).toMatchObject({
    capacity: 45_000,
    website: 'https://zed.example',
    by: 'Lina',
  });

  const player = await app.openAs('demo', `clubs/${club.id}`);
  await player.getByRole('tab', { name: 'About' }).click();
  await player.getByText('45,000').waitFor();
  await player.getByText('Hany Ramadan').first().waitFor();
  await player.context().close();

  await press(page, /^ZED/);
  await press(page, 'Back to automatic');
  await press(page, 'Delete it');
  await page.getByRole('button', { name: /^ZED 13%/ }).waitFor();
  expect(app.game.database.read(FACTS)).toBeNull();
  await page.context().close();
});

test('two helpers at one club keep what each of them types', async () => {
  const pages = await Promise.all(
    ['Lina', 'Ostrand'].map(async name => {
      const page = await app.openAs(name, 'admin-clubs');
      await press(page, 'Egyptian Premier League');
      await press(page, /^ZED/);
      await page.getByLabel('Stadium', { exact: true }).waitFor();
      return page;
    }),
  );
  for (const [place, [field, text]] of [
    ['Stadium capacity', '30000'],
    ['Head coach', 'Hany Ramadan'],
  ].entries()) {
    const page = pages[place]!;
    await page.getByLabel(field!).fill(text!);
    await press(page, 'Save');
    await page.getByText('saved for everybody').waitFor();
  }
  expect(app.game.database.read(FACTS)).toMatchObject({
    capacity: 30_000,
    coachName: 'Hany Ramadan',
  });
  await app.game.database.write(FACTS, null);
  for (const page of pages) await page.context().close();
});

test('a name that got no answer is not shown as the app’s', async () => {
  const page = await app.openAs('Ostrand', 'admin-brand');
  const before = await page.title();
  let isSent = false;
  await tapLine(page, message => {
    const isLost = message.includes('Lost in a tunnel');
    isSent ||= isLost;
    return isLost;
  });
  await page.getByLabel('App name').fill('Lost in a tunnel');
  await press(page, 'Save name');
  await vi.waitFor(() => expect(isSent).toBe(true));
  await waitLongFor(page, 'Not saved: ');
  expect(await page.title()).toBe(before);
  await page.context().close();
});

test('a new name and logo reach everybody, and the icons of the installed app', async () => {
  const player = await app.openAs('demo', 'clubs', { viewport: { width: 1280, height: 800 } });
  const page = await app.openAs('Ostrand', 'admin-brand');
  await page.getByLabel('App name').fill('Derby <b>Night</b>');
  await press(page, 'Save name');
  await page.getByText('Name saved. Everybody sees it now.').waitFor();
  await player.getByRole('navigation', { name: 'Sidebar' }).getByText('Derby Night').waitFor();
  expect(await player.title()).toBe('Derby Night');

  await page.getByLabel('Logo picture').setInputFiles('public/icons/m512.png');
  await press(page, 'Use as logo');
  await press(page, 'Save logo for everybody');
  await page.getByText('Logo saved. Everybody sees it now.').waitFor();
  const icon = player.locator('link[rel="apple-touch-icon"][href*="/api/brand-icon?k=i180&v="]');
  await icon.waitFor({ state: 'attached' });

  const fetchHere = async (address: string) => fetch(new URL(address, app.game.origin));
  const address = await player.locator('link[rel="manifest"]').getAttribute('href');
  const manifest = (await (await fetchHere(address!)).json()) as {
    name: string;
    icons: { src: string; purpose: string }[];
  };
  expect(manifest.name).toBe('Derby Night');
  const maskable = manifest.icons.find(({ purpose }) => purpose === 'maskable')!;
  const served = Buffer.from(await (await fetchHere(maskable.src)).arrayBuffer());
  const stored = String(app.game.database.read('app_data/brandicons/m512'));
  expect(served.toString('base64')).toBe(stored.split(',')[1]);
  expect(served.equals(await readFile('public/icons/m512.png'))).toBe(false);

  await press(page, 'Use the original logo');
  await press(page, 'Delete the logo');
  await page.getByText('Back to the original logo.').waitFor();
  expect(app.game.database.read('app_data/brandicons')).toBeNull();
  await page.context().close();
  await player.context().close();
});
