import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { clubOfCode } from '../backend/football/clubs';
import { toPng } from '../backend/pictures/png';
import { drawPlayer } from '../backend/pictures/portrait';
import { SAVE_TIMEOUT_MS } from '../src/core/database/firebaseAdapter';
import type { PlayerPhotoEntry } from '../src/domain/clubs/playerPhotos';
import type { StarPicks } from '../src/domain/clubs/stars';
import { OWNER_NAME } from '../src/domain/people/owner';
import { PHOTO_EDITORS } from '../src/domain/people/roles';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { stopClock } from './support/stopClock';
import { takeSockets } from './support/takeSockets';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const openAs = async (name: string, route: string): Promise<Page> => {
  const page = await app.open(route, { storageState: await app.deviceOf(name) });
  await page.locator('#page h1').waitFor();
  return page;
};
const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name }).first().click();

const picks = (): StarPicks => app.game.database.read('app_data/starpicks') as unknown as StarPicks;
const playerAt = (tla: string, place: number) =>
  app.game.season.football.squad(clubOfCode(tla).id)[place]!;

/** Opens the cover players that nobody has looked at. */
const openStars = async (page: Page): Promise<void> => {
  await press(page, 'Match-card stars');
  await press(page, /^To review/);
  await page.getByRole('article').waitFor();
};
const shownClub = (page: Page): Promise<string | null> =>
  page.getByRole('article').getAttribute('aria-label');

test('a photo helper sees that role’s desks, and a new star is on the match card', async () => {
  const helper = await openAs('Lina', 'admin-hub');
  await helper.getByRole('link', { name: /Photo desk/ }).waitFor();
  expect(await helper.getByRole('link', { name: /Accounts, roles|Things people/ }).count()).toBe(0);

  const { name, id } = playerAt('MUN', 4);
  const player = await openAs('demo', 'predict');
  const card = (page: Page) => page.getByRole('article', { name: /Man United/ }).first();
  const face = card(player).locator(`img[src*="/players/${id}"]`);
  await card(player).waitFor();
  expect(await face.count()).toBe(0);
  expect(await player.getByRole('button', { name: /star photo/ }).count()).toBe(0);

  await helper.goto(`${app.game.origin}/#/predict`);
  await card(helper).getByRole('button', { name: 'Edit the away star photo' }).click();
  await press(helper, /^Cover player/);
  await helper.getByRole('option', { name }).click();
  await press(helper, `Use ${name}`);
  await helper.getByText(`${name} is now the cover player.`).waitFor();
  await helper.getByText(`Pinned the squad photo · ${name}`).waitFor();
  await press(helper, 'Close');
  await card(helper).locator(`img[src*="/players/${id}"]`).waitFor({ state: 'attached' });
  await player.reload();
  await face.waitFor({ state: 'attached' });
  await Promise.all([player.context().close(), helper.context().close()]);
});

test('after "Looks right" the next club lies under the same thumb, and a double tap counts once', async () => {
  const page = await openAs('Lina', 'admin-stars');
  await openStars(page);
  const before = Object.keys(picks()).length;
  const right = page.getByRole('button', { name: 'Looks right ✓' });
  const first = await shownClub(page);
  // However busy the machine is, the second click comes at once.
  await stopClock(page);
  await right.dblclick();
  await page.clock.resume();
  await page.getByText('Approved.').waitFor();
  const second = await shownClub(page);
  const place = await right.boundingBox();
  expect(second).not.toBe(first);
  expect(Object.keys(picks())).toHaveLength(before + 1);
  await page.clock.fastForward(1000);
  await right.click();
  await expect.poll(() => shownClub(page)).not.toBe(second);
  await expect.poll(() => Object.keys(picks()).length).toBe(before + 2);
  expect((await right.boundingBox())!.y).toBeCloseTo(place!.y, 0);
  await page.context().close();
});

test('a picture shared from another app finds its player, and settles the report', async () => {
  const { name, id } = playerAt('NEW', 8);
  const page = await openAs('Lina', 'home');
  await page.evaluate(() => navigator.serviceWorker.ready.then(() => {}));
  const drawing = drawPlayer(playerAt('NEW', 8), clubOfCode('NEW'));
  const buffer = await toPng(drawing, { width: 200 });
  await page.evaluate(() => {
    document.body.insertAdjacentHTML(
      'beforeend',
      '<form id="share" method="post" enctype="multipart/form-data" action="/share-target"><input type="file" name="photo"></form>',
    );
  });
  const picture = { name: 'kit.png', mimeType: 'image/png', buffer };
  await page.locator('#share input').setInputFiles(picture);
  await page.evaluate(() => document.querySelector<HTMLFormElement>('#share')!.submit());
  await page.getByText('Picture received.').waitFor();
  expect(page.url()).toBe(`${app.game.origin}/#/admin-stars`);

  await page.getByLabel('Search a player').fill(name);
  const row = page.getByRole('listitem').filter({ hasText: name });
  await row.getByText(/reported 3× as outdated/).waitFor();
  await press(page, `Fix ${name}`);
  await press(page, 'Use the shared picture');
  await press(page, 'Save as is');
  await row.getByText('Fixed', { exact: true }).waitFor();
  expect(await page.getByText('Picture received.').count()).toBe(0);
  const { read } = app.game.database;
  expect(read(`app_data/playerphotos/${id}`)).toMatchObject({ status: 'replaced', blob: true });
  expect(read(`app_data/photoreports/${id}/status`)).toBe('removed');
  await page.context().close();
});

test('another editor’s decision can be read before it is undone, and the player in hand stays', async () => {
  const page = await openAs('Lina', 'admin-stars');
  const { name, id } = playerAt('TOT', 0);
  await page.getByLabel('Search a player').fill(name);
  await press(page, `Fix ${name}`);
  await page.locator('input[type=file]').first().setInputFiles('public/icons/i512.png');
  await page.getByRole('heading', { name: 'Check the picture' }).waitFor();

  const entry = `app_data/playerphotos/${id}`;
  const hidden = { status: 'hidden', name, by: OWNER_NAME, ts: MATCH_DAY };
  await app.game.database.write(entry, hidden);
  await press(page, 'Save as is');
  await page.getByText('Not saved: Somebody else has just decided about this one.').waitFor();
  expect(app.game.database.read(entry)).toEqual(hidden);
  const row = page.getByRole('listitem').filter({ hasText: name });
  await row.getByText('Fixed', { exact: true }).waitFor();
  await press(page, 'Save as is');
  await expect.poll(() => app.game.database.read(entry)).toMatchObject({ by: 'Lina', blob: true });
  await page.context().close();
});

test('refused or lost, the desk shows what is stored', async () => {
  const page = await app.open('/version.json', { storageState: await app.deviceOf('Lina') });
  let isLost = false;
  await takeSockets(page, socket => {
    const server = socket.connectToServer();
    socket.onMessage(message => {
      if (!isLost || !String(message).includes('/starpicks/')) server.send(message);
    });
  });
  await page.goto(`${app.game.origin}/#/admin-stars`);
  await openStars(page);
  const club = await shownClub(page);
  const before = picks();

  isLost = true;
  await press(page, 'Hide photo');
  await page.clock.fastForward(SAVE_TIMEOUT_MS + 1000);
  await page.getByText('Not saved: The database did not answer.').waitFor();
  expect(await shownClub(page)).toBe(club);
  isLost = false;

  await app.game.database.write(`${PHOTO_EDITORS}/Lina`, null);
  await page.clock.fastForward(1000);
  await press(page, 'Looks right ✓');
  await page.getByText('Not saved: You are not allowed to do this.').waitFor();
  expect(await shownClub(page)).toBe(club);
  expect(picks()).toEqual(before);

  // The pictures that the server finds are for editors, too.
  const { name, id } = playerAt('BAR', 4);
  await press(page, 'All players');
  await page.getByLabel('Search any player').fill(name);
  await press(page, `Fix ${name}`);
  await press(page, 'Search');
  await page.getByText('You are not allowed to do this.').waitFor();
  await press(page, '🆓 Free (Wikimedia)');
  await press(page, 'Search');
  await press(page, /^Use this picture/);
  await page.getByText('Not saved: You are not allowed to do this.').waitFor();
  const entry = app.game.database.read(`app_data/playerphotos/${id}`) as PlayerPhotoEntry | null;
  expect(entry).toBeNull();

  // Somebody who has read that finds no desk any more.
  await page.goto(`${app.game.origin}/#/settings`);
  await page.getByRole('heading', { name: 'Settings' }).waitFor();
  await page.goto(`${app.game.origin}/#/admin-stars`);
  await page.getByRole('heading', { name: /, Lina/ }).waitFor();
  await page.context().close();
});
