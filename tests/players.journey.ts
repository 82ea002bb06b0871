import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { atRest } from './support/showScreen';

/** A striker, by club and by national side. */
const SEIF_ZAKI = { club: 'players/5500/550009', country: 'players/5600/550009' };

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const button = (page: Page, name: string) => page.getByRole('button', { name });

test('from today’s match to a player, who is followed, found again and let go', async () => {
  const page = await app.openAs('fresh', 'rooms');
  await page.getByRole('link', { name: /LIVE/ }).first().click();
  await page
    .getByRole('link', { name: /^Open .* club page$/ })
    .first()
    .click();
  await tab(page, 'Squad').click();
  // The club's figures appear above the squad a little later.
  await atRest(page);
  const card = page.getByRole('tabpanel', { name: 'Squad' }).locator('article button').first();
  const name = (await card.textContent())!;
  await card.click();
  await page.getByRole('heading', { name, level: 1 }).waitFor();
  await button(page, '☆ Follow').click();
  await page.getByText('1 fan follows him').waitFor();

  await page.getByRole('link', { name: 'My players' }).click();
  await page.getByRole('link', { name }).click();
  await button(page, '⭐ Following').waitFor();
  await button(page, '← Back').click();
  await button(page, `Unfollow ${name}`).click();
  await page.getByText("You don't follow anyone yet.").waitFor();
  expect(app.game.database.read('app_data/playerfollows/fresh')).toBeNull();
  await page.context().close();
});

test('a link through the national side leads to the club, and Back leads to where the person was', async () => {
  const page = await app.openAs('demo', 'my-players');
  await page.locator('#page h1').waitFor();
  await page.evaluate(`location.hash = '#/${SEIF_ZAKI.country}'`);
  await page.waitForURL(`**/#/${SEIF_ZAKI.club}`);
  expect(await page.evaluate('history.state.visit')).toBeTypeOf('number');
  await page.getByRole('link', { name: '🌍 Egypt' }).click();
  await page.getByRole('heading', { name: 'Egypt', exact: true }).waitFor();
  await page.goBack();
  await page.getByRole('link', { name: '🌍 Egypt' }).waitFor();
  await page.goBack();
  await page.getByRole('heading', { name: 'My players' }).waitFor();
  await page.context().close();
});

test('in a window of its own, a player’s “← Back” leads to the clubs, also after a look around', async () => {
  const first = await app.openAs('demo', 'my-players');
  const opened = first.context().waitForEvent('page');
  await first.evaluate(`window.open('#/${SEIF_ZAKI.club}', '', 'noopener')`);
  const page = await opened;
  await page.getByRole('link', { name: '🌍 Egypt' }).click();
  await page.getByRole('heading', { name: 'Egypt', exact: true }).waitFor();
  await page.goBack();
  await button(page, '← Back').click();
  await page.getByRole('heading', { name: 'Clubs' }).waitFor();
  await first.context().close();
});

test('a picture that an editor uploads appears in another browser, until it is taken back', async () => {
  const face = (page: Page) => page.locator('[data-face] img[src^="data:image"]');
  const editor = await app.openAs('Lina', SEIF_ZAKI.club);
  await tab(editor, 'Photo').click();
  await editor.locator('input[type=file]').setInputFiles('public/icons/i192.png');
  await button(editor, 'Save as is').click();
  await editor.getByText('Saved for everybody.').waitFor();
  await face(editor).waitFor();

  const reader = await app.openAs('demo', SEIF_ZAKI.club);
  await face(reader).waitFor();
  expect(await tab(reader, 'Photo').count()).toBe(0);

  await editor.getByLabel('Picture link').fill('http://pictures.example/zaki.png');
  await button(editor, 'Use link').click();
  await editor.getByText('Not saved: The picture link must start with https://').waitFor();
  await button(editor, 'Reset').click();
  const question = editor.getByRole('group', { name: 'Take back what was chosen' });
  await question.getByRole('button', { name: 'Reset' }).click();
  await editor.getByText('Back to automatic.').waitFor();
  await reader.reload();
  await reader.locator('[data-face] img').waitFor();
  expect(await face(reader).count()).toBe(0);
  await Promise.all([editor, reader].map(page => page.context().close()));
});
