/*
 * Plays dominoes against bots in a real browser: a first game by touch, the way back through open
 * panels, the daily challenge by keyboard, and tiles dragged with the mouse. One app serves all
 * the tests, and each test opens its own page with Farah's stored device and closes that page's
 * context at the end. The rounds run through playUntil, which hands a fitting tile to the caller's
 * gesture or else moves the page's clock on, so the bots' thinking costs hardly any real time.
 */
import type { BrowserContextOptions, Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const openGame = async (route: string, options?: BrowserContextOptions): Promise<Page> => {
  const storageState = await app.deviceOf('Farah');
  return app.open(route, { storageState, ...options });
};

/** Lets the table play, and joins in, until the button is there. */
const playUntil = async (
  page: Page,
  button: Locator,
  play: (tile: Locator) => Promise<unknown>,
): Promise<void> => {
  // A locator is looked up anew at each use, so this is the first fitting tile of the hand as it
  // is at that step.
  const playable = page.locator('.dm-hand.myturn .ok').first();
  for (let steps = 0; !(await button.isVisible()); steps++) {
    // A step is one play or 700 ms of the page's clock. Steps 0 to 400 may run, so waiting alone
    // gives up after 401 × 0.7 s, about 281 s of page time.
    if (steps > 400) throw new Error('the round never ends');
    if (await playable.isVisible()) await play(playable);
    else await page.clock.runFor(700);
  }
};

test('a newcomer learns dominoes by touch, and plays on into the next round', async () => {
  const page = await openGame('games', { hasTouch: true });
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap();
  await page.locator('[data-game=domino]').getByRole('link').tap();
  await tap('Play vs Bots');
  for (const name of ['Next', 'Next', 'Next', "Let's play"]) {
    await tap(name);
    // A second tap that came before anybody could read would be ignored.
    await page.clock.runFor(1000);
  }
  await tap('Start game');

  const hand = page.locator('.dm-hand .dm-tile');
  await expect.poll(() => hand.count()).toBe(7);
  const hint = page.getByRole('button', { name: 'Hint' });
  // The play does nothing here, so the hand still holds seven tiles when the hint is used, and the
  // six below prove that the hint's tile was laid.
  await playUntil(page, hint, async () => {});
  await hint.tap();
  await page.locator('.dm-zone.on').tap();
  await expect.poll(() => hand.count()).toBe(6);

  const goOn = page.getByRole('button', { name: 'Continue' });
  await playUntil(page, goOn, tile => tile.tap());
  // A blocked round can end without points for anybody.
  const [score = '0'] = await page.locator('.dm-lines .total dd').allTextContents();
  await goOn.tap();
  await expect.poll(() => hand.count()).toBe(7);
  // The whole text of one plaque must equal the total just read: a total of 25 isn't found in a
  // plaque that says 125.
  expect(await page.locator('.dm-plaque .score').allTextContents()).toContain(score);
  await page.context().close();
});

test('"Back" closes one thing after another, and ends no game without asking', async () => {
  const page = await openGame('games', { hasTouch: true });
  // Set before the game is opened, so that "Play vs Bots" leads straight to "Start game" without
  // the lessons of the first test.
  await page.evaluate("localStorage.setItem('domino.tut', '1')");
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap();
  const panel = (title: string) => page.locator('.dm-panel', { hasText: title });
  await page.locator('[data-game=domino]').getByRole('link').tap();
  await tap('Settings');
  await panel('Settings').waitFor();
  await page.goBack();
  await panel('Settings').waitFor({ state: 'detached' });

  for (const name of ['Play vs Bots', 'Start game', 'Tile tracker']) await tap(name);
  await panel('Which tiles are left?').waitFor();
  await page.goBack();
  await panel('Which tiles are left?').waitFor({ state: 'detached' });
  // No panel is open any more, so this step back meets the match itself, which must ask first.
  // Only "Leave" then brings the menu.
  await page.goBack();
  await panel('Leave this match?').getByRole('button', { name: 'Leave' }).tap();
  await page.getByRole('button', { name: 'Play vs Bots' }).waitFor();
  await page.goBack();
  await page.locator('[data-game=domino]').waitFor();
  await page.context().close();
});

test('the daily challenge is played by keyboard, and is over for today', async () => {
  const viewport = { width: 1280, height: 800 };
  const page = await openGame('games/domino', { viewport });
  const { keyboard } = page;
  const pressByKey = async (button: Locator): Promise<void> => {
    await button.waitFor();
    const hasFocus = () => button.evaluate(element => element === document.activeElement);
    for (let steps = 0; steps < 30 && !(await hasFocus()); steps++) await keyboard.press('Tab');
    await keyboard.press('Enter');
  };
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await pressByKey(button('Daily challenge'));
  await pressByKey(button("Play today's deal"));

  const leave = page.locator('.dm-panel [data-act=leave]');
  const goOn = button('Continue');
  // A challenge can take several rounds. playUntil returns once "Continue" is visible, so the
  // leave button is looked for again before anything is pressed: if it is there, the panel stays
  // open for the checks below.
  while (!(await leave.isVisible())) {
    await playUntil(page, goOn, async () => {
      await keyboard.press('ArrowRight');
      await keyboard.press('Enter');
    });
    if (!(await leave.isVisible())) await pressByKey(goOn);
  }
  const scores = page.locator('.dm-panel .sum');
  expect(await scores.count()).toBe(2);
  // The top edge of the last sum must lie above 800 px, so that it is seen without scrolling.
  expect((await scores.last().boundingBox())!.y).toBeLessThan(viewport.height);
  await pressByKey(leave);
  await expect.poll(() => button(/Daily challenge (Won|Played) today/).isVisible()).toBe(true);
  await page.context().close();
});

test('a tile that fits both ends is dragged to either', async () => {
  const page = await openGame('games/domino');
  await page.evaluate("localStorage.setItem('domino.tut', '1')");
  for (const name of ['Play vs Bots', 'Start game'])
    await page.getByRole('button', { name }).click();

  const wanted = ['L', 'R'];
  const drag = async (tile: Locator): Promise<void> => {
    const id = await tile.getAttribute('data-id');
    await tile.hover();
    await page.mouse.down();
    await page.mouse.move(200, 600, { steps: 2 });
    const lit = page.locator('.dm-zone.on');
    const isChoice = (await lit.count()) > 1;
    // Only a real choice uses up a wish: the first tile that fits both ends goes to L, the second
    // to R. With a single lit zone the tile goes there, and the list stays as it was.
    const end = isChoice ? wanted.shift() : await lit.getAttribute('data-end');
    const zone = (await page.locator(`.dm-zone[data-end=${end}]`).boundingBox())!;
    await page.mouse.move(zone.x + zone.width / 2, zone.y + zone.height / 2, { steps: 2 });
    await page.mouse.up();
    if (!isChoice) return;
    const line = page.locator('.dm-link');
    expect(await (end === 'L' ? line.first() : line.last()).getAttribute('data-id')).toBe(id);
  };
  const goOn = page.getByRole('button', { name: 'Continue' });
  // A round may offer no choice at all, so rounds are played until both wishes are used. After
  // that, tiles are simply clicked to bring the round to its end.
  while (wanted.length) {
    await playUntil(page, goOn, tile => (wanted.length ? drag(tile) : tile.click()));
    await goOn.click();
  }
  await page.context().close();
});
