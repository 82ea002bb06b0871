/*
 * Plays dominoes online with several pages at one table: four friends of whom one drops out and
 * returns, an account that sees no games, and a game that survives broken connections and a killed
 * backend. makeTable gives the link that guests open, startGame needs them all at the table, and
 * playUntil then plays for whichever page has the turn. The first two tests use the shared app.
 * The last one plays against a game process of its own in real time, and needs the app only to
 * open its pages.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { enterForm, startApp, type TestApp } from './support/app';
import { startGameProcess } from './support/gameProcess';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY });
});
afterAll(() => app.end());

const openAs = (name: string, route = 'games/domino'): Promise<Page> => app.openAs(name, route);

const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();
const hand = (page: Page) => page.locator('.dm-hand .dm-tile');

/** Opens a table, for two unless told otherwise, and answers the link to it. */
const makeTable = async (page: Page, ...choices: string[]): Promise<string> => {
  // Choices replace the default as a whole: with "Teams of 2" neither "Solo" nor "2" is pressed.
  // "Create room" stands on both sides of them, once to open the form and once to send it.
  const wishes = choices.length ? choices : ['Solo', '2'];
  for (const name of ['Play Online', 'Create room', ...wishes, 'Create room']) {
    await press(page, name);
  }
  const code = await page.locator('.dm-code').getAttribute('aria-label');
  return `/#/games/domino/${code}`;
};

const startGame = async (host: Page, ...guests: Page[]): Promise<void> => {
  for (const guest of guests) await press(guest, 'Ready');
  // The selector asks for an enabled button, so the click waits until the guests' "Ready" has
  // reached the host.
  await host.locator('[data-act=start]:enabled').click();
  for (const page of [host, ...guests]) await expect.poll(() => hand(page).count()).toBe(7);
};

/** Each plays whenever it is their turn, until something has happened. */
const playUntil = async (
  players: Page[],
  isReached: () => Promise<boolean>,
  pass: () => Promise<unknown>,
): Promise<void> => {
  // The goal is checked between passes, not between players, so it can be overshot: with four
  // tiles on the table, four players may make it eight before the next look.
  for (let steps = 0; !(await isReached()); steps++) {
    if (steps > 300) throw new Error('the round never ends');
    let hasPlayed = false;
    for (const player of players) {
      const tile = player.locator('.dm-hand.myturn .ok').first();
      if (!(await tile.isVisible())) continue;
      // The server may have taken the turn away meanwhile.
      await tile.click({ timeout: 1000 }).catch(() => {});
      // This counts even if the click failed: the turn has moved on by itself then, and the table
      // is looked at again before any time passes.
      hasPlayed = true;
    }
    if (!hasPlayed) await pass();
  }
};

/**
 * Answers a function and not a result, so that playUntil and expect.poll can ask again and again.
 */
const isShown = (page: Page, text: string | RegExp) => () =>
  page.getByText(text).first().isVisible();

test('four friends find each other, and whoever drops out finds a bot in the seat, and has it back at the next deal', async () => {
  const farah = await openAs('Farah');
  const link = await makeTable(farah, 'Teams of 2');
  // The phone may unload the page while its owner sends the link.
  await farah.goto('about:blank');
  await app.advance(3 * 60_000);
  const friends = [];
  for (const name of ['Omar', 'Salma', 'Karim']) friends.push(await openAs(name, link));
  const [omar, salma, karim] = friends as [Page, Page, Page];
  await omar.locator('.dm-place', { hasText: 'Karim' }).waitFor();
  // Farah comes back without the code in the route, and must still find herself host of the room
  // she left three minutes ago.
  await farah.goto(`${app.game.origin}/#/games/domino`);
  await startGame(farah, ...friends);

  const step = () => app.advance(1500);
  const table = [farah, salma, karim];
  await playUntil(
    [...table, omar],
    async () => (await farah.locator('.dm-link').count()) > 4,
    step,
  );
  await omar.context().close();
  await farah.getByText('Omar is reconnecting…').waitFor();
  await app.advance(61_000);
  // All three who are left agree to the bot before the replacement is awaited.
  for (const page of table) await press(page, 'Continue with bot');
  await farah.getByText('Omar was replaced by a bot').waitFor();
  await app.advance(59_000);

  const back = await openAs('Omar');
  await back.getByText('Omar was replaced by a bot').waitFor();
  await back.locator('.dm-seat.bottom', { hasText: 'Omar' }).waitFor();
  // Omar sees himself at the bottom, and his partner Karim, who came two places after him,
  // opposite.
  await back.locator('.dm-seat.top', { hasText: 'Karim' }).waitFor();
  await playUntil(table, isShown(farah, /^Next round in/), step);
  await expect.poll(isShown(back, /^Next round in/)).toBe(true);
  // The bot still holds Omar's seat, so he has nothing to confirm: the other three start the next
  // deal, and that one gives him his seven tiles.
  expect(await back.getByRole('button', { name: 'Continue' }).count()).toBe(0);
  for (const page of table) await press(page, 'Continue');
  await expect.poll(() => hand(back).count()).toBe(7);

  await back.getByRole('button', { name: 'Leave' }).click();
  await back.getByText('A bot takes your seat').waitFor();
  await press(back, 'Leave');
  await back.getByRole('button', { name: 'Play Online' }).waitFor();
  for (const page of [...table, back]) await page.context().close();
});

test('players who aren’t testers see no games', async () => {
  const page = await openAs('demo', 'games/domino');
  // Without this wait, the counts of 0 below would also hold on a page that has drawn nothing yet.
  await page.getByRole('navigation').first().waitFor();
  expect(await page.getByRole('link', { name: 'Games' }).count()).toBe(0);
  expect(await page.locator('.domino-full').count()).toBe(0);
  await page.context().close();
});

/** A train ride: the line to the database never lasts long. */
const breakLines = (page: Page): Promise<void> =>
  takeSockets(page, line => {
    line.connectToServer();
    // The line may be gone before its five seconds are over, and closing it must not leave an
    // unhandled rejection.
    setTimeout(() => line.close().catch(() => {}), 5000);
  });

test('neither a line that breaks every few seconds nor a backend that dies costs anybody the game', async () => {
  const game = await startGameProcess(MATCH_DAY);
  onTestFinished(game.end);
  const began = Date.now();
  const enter = async (name: string, route: string): Promise<Page> => {
    // A page outside the game comes first, so that Omar's sockets are taken over before the game
    // opens its own.
    const page = await app.open('/terms.html');
    if (name === 'Omar') await breakLines(page);
    await page.goto(`${game.origin}/`);
    const { password } = game.people.find(person => person.name === name)!;
    await enterForm(page, name, password);
    await page.goto(game.origin + route);
    return page;
  };
  const farah = await enter('Farah', '/#/games/domino');
  const omar = await enter('Omar', await makeTable(farah));
  await startGame(farah, omar);
  const pause = () => new Promise(resolve => setTimeout(resolve, 100));
  const played = (least: number) => async () => (await farah.locator('.dm-link').count()) >= least;
  await playUntil([farah, omar], played(3), pause);
  const tiles = await hand(omar).count();

  await game.kill();
  await farah.getByText('Reconnecting…').waitFor();
  // The new process has to go on from the time already reached: 40 s into the test it starts at
  // MATCH_DAY plus 41 s, not at MATCH_DAY again.
  await game.restart(MATCH_DAY + Date.now() - began + 1000);
  await vi.waitFor(async () => expect(await isShown(farah, 'Reconnecting…')()).toBe(false), 20_000);
  // Omar may have laid a tile meanwhile, but must not have got any: if he held six, a fresh deal
  // of seven would fail here.
  expect(await hand(omar).count()).toBeLessThanOrEqual(tiles);
  await playUntil([farah, omar], played(6), pause);
  for (const page of [farah, omar]) await page.context().close();
});
