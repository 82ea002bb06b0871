import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { READ_TIMEOUT_MS } from '../src/core/line/noAnswer';
import { breakableLine, cutOff, enterForm, PASSWORD, startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const tourOf = (page: Page) => page.getByRole('dialog', { name: 'Welcome tour' });
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last().click();
const stored = (name: string) => app.game.database.read(`app_data/profiles/${name}`);

/** A picture as a phone's camera would give it. */
const PHOTO = {
  name: 'me.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
};

test('a newcomer builds their card in the tour, and others see it', async () => {
  const page = await app.open();
  const { password } = app.game.people.find(({ name }) => name === 'fresh')!;
  await enterForm(page, 'fresh', password);
  const tour = tourOf(page);
  const next = tour.getByRole('button', { name: /Next|Finish/ });
  await tour.getByRole('button', { name: 'Avatar 🦁' }).click();
  await tour.locator('input[type=file]').setInputFiles(PHOTO);
  await tour.getByText('New photo ready ✓').waitFor();
  // Somebody looks for another club, and closes the chooser.
  await tour.locator('input[type=file]').dispatchEvent('cancel', { bubbles: true });
  const place = await next.boundingBox();

  await next.click();
  await press(page, 'Liverpool');
  await press(page, 'Arsenal');
  await tour.getByRole('button', { name: 'Clubs (2/25)' }).waitFor();
  expect(await next.boundingBox()).toEqual(place);
  // The phone's "Back" leaves the step, not the tour.
  await page.goBack();
  await tour.getByText('Step 1 of 3').waitFor();
  await next.click();
  await next.click();
  await tour.getByLabel('Bio').fill('Red since birth, see www.example.org');
  await press(page, 'Derbies');
  expect(await next.boundingBox()).toEqual(place);
  expect(stored('fresh')).toBeNull();
  await next.click();
  await page.getByRole('heading', { name: 'My profile' }).waitFor();
  await page.reload();
  await page.getByText('Red since birth, see').waitFor();
  expect(await tour.count()).toBe(0);
  // From here, the way on leads to the first pick.
  await page.getByRole('link', { name: 'Choose leagues' }).click();
  await page.getByRole('heading', { name: 'Choose your leagues' }).waitFor();
  await page.context().close();

  const other = await app.openAs('demo', 'profile/fresh');
  await other.getByText('Red since birth, see').waitFor();
  await other.locator('#page img[alt=fresh]').waitFor();
  // By keyboard, as a match reminder covers the end of the page for a while.
  for (const name of ['photo', 'Something else']) {
    await other.getByRole('button', { name }).press('Enter');
  }
  await other.getByText('Reported, thank you').waitFor();
  expect(app.game.database.read('app_data/reports/avatar:fresh/by/demo')).toMatchObject({
    reason: 'other',
  });
  await other.context().close();
});

test('a tour that can’t read the stored profile doesn’t begin: finishing it would wipe that', async () => {
  const page = await app.openAs('Karim', 'settings');
  await cutOff(page);
  await page.reload();
  await press(page, 'Replay welcome tour');
  await page.getByLabel('Loading your profile').waitFor();
  await page.clock.fastForward(READ_TIMEOUT_MS);
  await page.getByText('Could not load this profile.').waitFor();
  expect(await page.getByRole('button', { name: 'Next' }).count()).toBe(0);
  await page.context().close();
});

/** Lets the page's time pass in small steps: answers need real time, and time-outs must not overtake them. */
const passUntil = (page: Page, sight: Locator): Promise<void> =>
  expect
    .poll(
      async () => {
        await page.clock.runFor(500);
        return sight.count();
      },
      { timeout: 60_000 },
    )
    .toBe(1);

test('a profile that could not be saved is stored with the next press, or never', async () => {
  const page = await app.openAs('Salma', '/terms.html');
  const line = await breakableLine(page);
  const bio = (text: string): Locator =>
    page.getByRole('article', { name: 'Salma' }).getByText(text);
  const failure = page.getByText('The database did not answer');
  await page.goto(`${app.game.origin}/#/profile`);
  await press(page, 'Edit profile');
  await page.locator('input[type=file]').setInputFiles(PHOTO);
  await page.getByText('New photo ready ✓').waitFor();
  await page.getByLabel('Bio').fill('Back from the tunnel');
  await line.cut();
  await press(page, 'Save profile');
  await passUntil(page, failure);
  line.mend();
  await press(page, 'Save profile');
  await passUntil(page, bio('Back from the tunnel'));
  expect(stored('Salma')).toMatchObject({ bio: 'Back from the tunnel', avatar: { type: 'photo' } });

  await press(page, 'Edit profile');
  await page.getByLabel('Bio').fill('Sent, but never mind');
  await line.cut();
  await press(page, 'Save profile');
  await passUntil(page, failure);
  await press(page, 'Cancel');
  line.mend();
  await page.clock.runFor(30_000);
  await bio('Back from the tunnel').waitFor();
  expect(stored('Salma')).toMatchObject({ bio: 'Back from the tunnel' });
  await page.context().close();
});

test('a replayed tour starts from what is stored, and no Escape leaves it while it saves', async () => {
  const page = await app.openAs('Farah', 'settings');
  let isStuck = false;
  await takeSockets(page, socket => {
    const server = socket.connectToServer();
    socket.onMessage(message => {
      if (!isStuck) server.send(message);
    });
  });
  await page.reload();
  await press(page, 'Replay welcome tour');
  const avatar = page.getByRole('button', { name: 'Avatar 🌵' });
  expect(await avatar.getAttribute('aria-pressed')).toBe('true');
  await press(page, 'Next');
  await press(page, 'Next');
  isStuck = true;
  await press(page, 'Finish');
  // Browsers close a dialog on the third Escape, whatever the page says.
  for (let times = 0; times < 4; times += 1) await page.keyboard.press('Escape');
  await tourOf(page).getByText('Saving…').waitFor();
  await page.context().close();
});

test('an account is deleted only with its password and the right word', async () => {
  const page = await app.open('settings');
  await app.signIn(page, 'Wanda');
  await press(page, 'Delete my account…');
  await page.getByLabel('Password', { exact: true }).fill('a wrong one');
  const confirm = page.getByLabel('Type DELETE');
  const remove = page.getByRole('button', { name: 'Delete everything' });
  for (const word of ['delete', 'DELETE ']) {
    await confirm.fill(word);
    expect(await remove.isDisabled()).toBe(true);
  }
  await confirm.fill('DELETE');
  await remove.click();
  await page.getByText('Wrong password.').waitFor();
  await page.getByLabel('Password', { exact: true }).fill(PASSWORD);
  await remove.click();
  await page.getByText('because your account was deleted').waitFor();
  expect(app.game.database.read('app_data/users/Wanda')).toBeNull();
  await page.context().close();
});

test('clearing the cache keeps the person, the theme and the silence', async () => {
  const page = await app.openAs('demo', 'settings');
  await press(page, 'Light');
  await press(page, 'Classic');
  await page.evaluate(`localStorage.setItem('trovalo_push_optout', '1')`);
  page.on('dialog', dialog => dialog.accept());
  const reloaded = page.waitForEvent('load');
  await press(page, 'Clear cache and reload');
  await page.clock.runFor(1000);
  await reloaded;
  await page.getByText('Signed in as demo').waitFor();
  const isOn = (name: string) =>
    page.getByRole('button', { name, exact: true }).getAttribute('aria-pressed');
  expect([await isOn('Light'), await isOn('Poster')]).toEqual(['true', 'true']);
  expect(await page.evaluate(`localStorage.getItem('trovalo_push_optout')`)).toBe('1');
  await page.getByText('🔒 on (demo)').waitFor();
  await page.context().close();
});
