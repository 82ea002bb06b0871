import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { BrowserContextOptions, Locator, Page, Route, WebSocketRoute } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, describe, expect, onTestFinished, test, vi } from 'vitest';
import { toList } from '../src/domain/base/toList';
import type { Match } from '../src/domain/match/match';
import type { PredictionRecord } from '../src/domain/people/user';
import { breakableLine, enterForm, startApp, type TestApp } from './support/app';
import { startGameProcess } from './support/gameProcess';
import { oneWordMore } from './support/oneWordMore';
import { pressLock } from './support/pressLock';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const MATCH = 'Arsenal vs Chelsea';
const card = (page: Page, match = MATCH) => page.getByRole('article', { name: match });
const choice = (page: Page, team: string, match?: string) =>
  card(page, match).getByRole('button', { name: team, exact: true });
const lockedCard = (page: Page) => card(page).getByText('🔒 Locked in');

/** A window high enough for every match of the day. */
const openTall = (options?: BrowserContextOptions): Promise<Page> =>
  app.open('/terms.html', { viewport: { width: 390, height: 1600 }, ...options });

/** Opens the page again after something in its world was changed. */
const goToPredict = async (page: Page, origin = app.game.origin): Promise<void> => {
  await page.goto(`${origin}/#/predict`);
  // The strip for quick picks would lie over the cards.
  await page.addStyleTag({ content: '.quick { display: none !important }' });
};

const openAs = async (name: string): Promise<Page> => {
  const page = await openTall({ storageState: await app.deviceOf(name) });
  await goToPredict(page);
  return page;
};

/** Where this person's pick for the match is stored. */
const pickPath = async (page: Page, name: string): Promise<string> => {
  const id = await card(page).getAttribute('id');
  return `app_data/users/${name}/predictions/${id?.replace('match-', '')}`;
};

/** Waits until a pick is stored like this. */
const isStored = (read: () => unknown, pick: PredictionRecord): Promise<void> =>
  vi.waitFor(async () => expect(await read()).toMatchObject(pick), {
    timeout: 20_000,
    interval: 100,
  });

describe.concurrent('nothing is lost, and nothing shown as saved that is not', () => {
  test.for([
    ['before it has read the pick', false],
    ['after it has stored the pick', true],
  ] as const)(
    'when the backend dies during a lock, %s',
    async ([, isLocked], { onTestFinished }) => {
      const game = await startGameProcess(MATCH_DAY);
      onTestFinished(game.end);
      const page = await openTall();
      await goToPredict(page, game.origin);
      await enterForm(page, 'Lina', game.people.find(({ name }) => name === 'Lina')!.password);
      await choice(page, 'Chelsea').click();
      const path = await pickPath(page, 'Lina');
      await isStored(() => game.read(path), { choice: 'L' });

      const restarted = new Promise(resolve => {
        const dieWithIt = async (request: Route): Promise<void> => {
          if (isLocked) await request.fetch();
          await game.kill();
          await request.abort();
          resolve(game.restart(MATCH_DAY + MINUTE));
        };
        void page.route('**/api/lock', dieWithIt, { times: 1 });
      });
      await pressLock(card(page));
      await restarted;
      // The tap is kept: nobody has to press twice.
      await lockedCard(page).waitFor();
      expect(await game.read(path)).toMatchObject({ choice: 'L', confirmed: true });
      expect(await page.getByRole('alert').count()).toBe(0);
    },
  );

  test.each(['entry', 'sign-in'])('when the file “%s” got lost at the start', async file => {
    const page = await openTall({ serviceWorkers: 'block' });
    let starts = 0;
    await page.route(`${app.game.origin}/`, request => {
      starts += 1;
      return request.continue();
    });
    await page.route(new RegExp(`/${file}-`), request =>
      starts > 1 ? request.continue() : request.abort(),
    );
    await page.goto(app.game.origin);
    await page.getByLabel('Username').waitFor();
  });

  test('when the file that signs in securely comes only at the second try', async () => {
    const storageState = await app.deviceOf('Lina');
    const earlier = await openTall({ storageState, serviceWorkers: 'block' });
    await goToPredict(earlier);
    // From now on, the device remembers the matches.
    await card(earlier).waitFor();
    const page = await earlier.context().newPage();
    let isLost = true;
    await page.route(/\/backend-/, request => (isLost ? request.abort() : request.continue()));
    await goToPredict(page);
    await choice(page, 'Draw').click();
    isLost = false;
    await page.clock.fastForward(10 * SECOND);
    await pressLock(card(page));
    await lockedCard(page).waitFor();
  });

  test('when the connection breaks every 10 s', async () => {
    const page = await openTall({ storageState: await app.deviceOf('Karim') });
    const sockets: WebSocketRoute[] = [];
    await takeSockets(page, socket => {
      socket.connectToServer();
      sockets.push(socket);
    });
    await page.goto(`${app.game.origin}/#/settings`);
    await page.getByRole('heading', { name: 'Settings' }).waitFor();
    let seen = 0;
    for (let breaks = 1; breaks <= 20; breaks += 1) {
      await vi.waitFor(() => expect(sockets.length).toBeGreaterThan(seen), { timeout: 10_000 });
      seen = sockets.length;
      await page.clock.fastForward(10 * SECOND);
      await sockets.at(-1)?.close();
      await page.clock.fastForward(20 * SECOND);
    }
    await goToPredict(page);
    await choice(page, 'Draw').click();
    await pressLock(card(page));
    await lockedCard(page).waitFor();
    const path = await pickPath(page, 'Karim');
    await isStored(() => app.game.database.read(path), { choice: 'D', confirmed: true });
  });

  test.each([
    ['fast', 2 * HOUR, 'Al Ahly vs Zamalek', /^Pick a result/],
    ['slow', -2 * HOUR, 'Pyramids vs Al Masry', 'Predictions closed'],
  ])('when the device’s clock is two hours %s', async (_, offset, match, text) => {
    const page = await openTall();
    await page.clock.setSystemTime(MATCH_DAY + offset);
    await goToPredict(page);
    await app.signIn(page, 'Omar');
    // Matches open and close by the server's time.
    await card(page, match).getByText(text).waitFor();
  });

  test.each([
    [
      'refuses to keep anything',
      `for (const name of ['localStorage', 'sessionStorage', 'indexedDB'])
        Object.defineProperty(window, name, { get() { throw new DOMException('No', 'SecurityError') } })`,
    ],
    [
      'is full',
      `Storage.prototype.setItem = IDBObjectStore.prototype.put = () => {
        throw new DOMException('Full', 'QuotaExceededError') }`,
    ],
  ])('when the device %s', async (fault, script) => {
    const name = fault === 'is full' ? 'Ostrand' : 'Yusuf';
    const page = await openTall();
    await page.addInitScript({ content: script });
    await goToPredict(page);
    await page.getByText('This browser keeps nothing for Trovalo').waitFor();
    await app.signIn(page, name);
    await choice(page, 'Arsenal').click();
    await pressLock(card(page));
    const path = await pickPath(page, name);
    await isStored(() => app.game.database.read(path), { confirmed: true });

    await page.evaluate(`window.isTheirs = true; location.hash = '#/settings'`);
    await page.locator('#page').getByRole('button', { name: 'Sign out' }).click();
    await app.signIn(page, 'Salma');
    expect(await page.evaluate(`window.isTheirs`)).toBeUndefined();
  });

  test('when the app starts without a line: what isn’t known isn’t denied, and comes by itself', async () => {
    const page = await openTall({ storageState: await app.deviceOf('demo') });
    const line = await breakableLine(page);
    const clubs = page.getByRole('region', { name: 'My clubs' });
    const next = clubs.getByText('LIVE 2–1 vs Man United');
    /** Lets time pass until something can be seen. */
    const comes = (sight: Locator): Promise<void> =>
      vi.waitFor(
        async () => {
          await page.clock.fastForward(5 * SECOND);
          expect(await sight.isVisible()).toBe(true);
        },
        { timeout: 30_000, interval: 200 },
      );
    await page.goto(`${app.game.origin}/#/home`);
    await next.waitFor();

    await line.cut();
    await page.reload();
    await comes(clubs.getByText('Liverpool'));
    expect(await clubs.innerText()).not.toContain('No upcoming match');
    const kept = await page.getByLabel('Loading the match rooms').boundingBox();
    line.mend();
    await comes(next);
    const rooms = page.getByRole('region', { name: 'Match rooms' });
    await comes(rooms);
    expect((await rooms.boundingBox())?.height).toBe(kept?.height);
  });

  test('when two tabs are open', async () => {
    const first = await openAs('demo');
    const second = await first.context().newPage();
    await goToPredict(second);
    await choice(first, 'Draw').click();
    await pressLock(card(second));
    await lockedCard(first).waitFor();
    const path = await pickPath(first, 'demo');
    await isStored(() => app.game.database.read(path), { choice: 'D', confirmed: true });

    await first.goto(`${app.game.origin}/#/settings`);
    await first.locator('#page').getByRole('button', { name: 'Sign out' }).click();
    await second.getByLabel('Username').waitFor();
  });
});

test('when the line returns to home, nothing moves that a finger may aim at', async () => {
  const evening = await startApp({ startAt: MATCH_DAY, speed: 0 });
  onTestFinished(evening.end);
  const { database } = evening.game;
  // Their next match begins in 20 minutes.
  await database.writeAll({ 'app_data/users/Lina/leagues': [2014] });
  const page = await evening.open('/terms.html', { storageState: await evening.deviceOf('Lina') });
  const line = await breakableLine(page);
  await page.goto(`${evening.game.origin}/#/home`);
  await page.getByRole('timer').waitFor();
  await line.cut();
  await page.reload();
  const sees = (sight: Locator): Promise<void> =>
    vi.waitFor(
      async () => {
        await page.clock.fastForward(2 * SECOND);
        expect(await sight.isVisible()).toBe(true);
      },
      { timeout: 30_000, interval: 200 },
    );
  const points = page.getByText('Prediction points');
  await sees(points);
  const places = () =>
    Promise.all(
      [page.getByRole('link', { name: 'All my matches' }), points].map(
        async sight => (await sight.boundingBox())?.y,
      ),
    );
  const before = await places();

  await evening.game.advance(30 * MINUTE);
  const live = toList<Match>(database.read('cache_v2/live/matches'));
  await database.writeAll({
    'cache_v2/live/matches': [live.find(({ status }) => status === 'IN_PLAY')],
  });
  line.mend();
  await sees(page.getByText('LIVE NOW'));
  await sees(page.getByRole('region', { name: 'Match rooms' }));
  expect(await places()).toEqual(before);
});

test('pages that were open before a release go on with the new one', async () => {
  const pageFolder = await mkdtemp(join(tmpdir(), 'trovalo-release-'));
  await cp(process.env.PAGE_FOLDER || 'dist', pageFolder, { recursive: true });
  const released = await startApp({ pageFolder });
  onTestFinished(async () => {
    await released.end();
    await rm(pageFolder, { recursive: true, force: true });
  });
  const storageState = await released.deviceOf('demo');
  const page = await released.open('predict', { storageState });
  await page.locator('.mcard').first().waitFor();
  await page.waitForLoadState('networkidle');
  // On a phone without a quiet moment, the other pages have not been fetched yet.
  const first = await released.open('/terms.html', { storageState });
  const second = await first.context().newPage();
  for (const tab of [first, second]) {
    await tab.addInitScript('window.requestIdleCallback = () => 0;');
    await tab.goto(`${released.game.origin}/`);
    await tab.locator('.mcard').first().waitFor();
  }
  await build({
    logLevel: 'error',
    plugins: [oneWordMore('/LeaderboardPage.tsx')],
    build: { outDir: pageFolder, emptyOutDir: true },
  });
  // The app looks for a release whenever somebody comes back to it.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await page.getByText('A new version of Trovalo is ready.').waitFor();

  const goToLeaderboard = async (tab: Page): Promise<void> => {
    await tab.evaluate(`location.hash = '#/leaderboard'`);
  };
  const title = { name: 'Leaderboard', level: 1 };
  // The page's file is gone, so the first tab reloads, at the same place. It does so only once in a while.
  await goToLeaderboard(first);
  await first.getByRole('heading', title).waitFor();
  await goToLeaderboard(second);
  await second.getByRole('heading', { name: 'A new version is ready' }).waitFor();
  await second.getByRole('button', { name: 'Update now' }).click();
  await second.getByRole('heading', title).waitFor();
});
