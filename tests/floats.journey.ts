import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import type { UserRecord } from '../src/domain/people/user';
import { startApp, type TestApp } from './support/app';
import { untilRead } from './support/readable';
import { MATCH_DAY, OTHER_SCREENS, PAGES, type Screen } from './support/screens';
import { showScreen } from './support/showScreen';
import { stopClock } from './support/stopClock';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const liveMatches = (): Match[] =>
  (app.game.database.read('cache_v2/live') as unknown as { matches: Match[] }).matches;

const scoreGoal = async (): Promise<void> => {
  const place = liveMatches().findIndex(({ status }) => status === 'IN_PLAY');
  const { home } = liveMatches()[place]!.score!.fullTime!;
  await app.game.database.write(
    `cache_v2/live/matches/${place}/score/fullTime/home`,
    Number(home) + 1,
  );
};

const PUT_OFF = ['zq_quick_snooze', 'zq_room_reminders'];

/** The person at this screen follows what `demo` follows, and has put nothing off. */
const openScreen = async (screen: Screen): Promise<Page> => {
  const name = screen.as!;
  const { follows, leagues } = app.game.database.read('app_data/users/demo') as UserRecord;
  await app.game.database.writeAll({
    [`app_data/users/${name}/follows`]: follows,
    [`app_data/users/${name}/leagues`]: leagues,
  });
  const storageState = structuredClone(await app.deviceOf(name));
  for (const origin of storageState.origins) {
    origin.localStorage = origin.localStorage.filter(({ name }) => !PUT_OFF.includes(name));
  }
  return showScreen(app, screen, { storageState });
};

/**
 * An announcement, a room's reminder, the strip for the last picks and a new version are there; a goal comes, and
 * time stops.
 */
const letAllFloat = async (page: Page): Promise<void> => {
  await page.getByRole('region', { name: 'Match room reminders' }).waitFor();
  await page.getByRole('button', { name: /^⏱ Don't miss out/ }).waitFor();
  await page.evaluate(() => {
    const { fetch } = window;
    window.fetch = async (...request) =>
      /version\.json/.test(String(request[0])) ? Response.json({ id: 'newer' }) : fetch(...request);
    // Somebody comes back to the page.
    dispatchEvent(new Event('focus'));
  });
  await page.getByText('A new version of Trovalo is ready').waitFor();
  await scoreGoal();
  await page.getByRole('region', { name: 'Live match alerts' }).waitFor();
  await stopClock(page);
};

/** What can be pressed, and every score, that lies under something floating and can't be scrolled free. */
const covered = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const WANTED =
      'a, button, input, select, textarea, summary, [aria-label^="Score"], .mcard-score';
    const STEP = 11;
    const under = (edge: string): Set<Element> => {
      const found = new Set<Element>();
      for (const float of document.querySelectorAll(`[data-floats=${edge}] > *`)) {
        const { left, right, top, bottom } = float.getBoundingClientRect();
        for (let x = left + 2; x < right; x += STEP) {
          for (let y = top + 2; y < bottom; y += STEP) {
            for (const one of document.elementsFromPoint(x, y)) {
              const wanted = one.closest(WANTED);
              if (wanted && !wanted.closest('[data-floats]')) found.add(wanted);
            }
          }
        }
      }
      return found;
    };
    const stuck = (edge: string, way: number): string[] => {
      const before = scrollY;
      const all = under(edge);
      scrollBy(0, way * innerHeight);
      const still = under(edge);
      scrollTo(0, before);
      return [...all]
        .filter(one => still.has(one))
        .map(one => `${one.getAttribute('aria-label') ?? one.textContent} (${edge}, ${before} px)`);
    };
    const end = document.documentElement.scrollHeight;
    return [0, end / 2, end].flatMap(place => {
      scrollTo(0, place);
      return [...stuck('top', -1), ...stuck('foot', 1)];
    });
  });

/** How much of the screen is taken at its foot, up to 1. */
const footOf = (page: Page): Promise<number> =>
  page.evaluate(() => {
    const tops = [...document.querySelectorAll('[data-floats=foot] > *')].map(
      float => float.getBoundingClientRect().top,
    );
    return 1 - Math.min(...tops) / innerHeight;
  });

const SIZES = [
  [320, 568],
  [390, 664],
  [1024, 768],
  [1280, 800],
] as const;

const NAMES = [
  'league picker',
  'match room',
  'match room, chat',
  'a club',
  'a player',
  'edit my profile',
  'app controls',
];
const SCREENS = [...PAGES, ...OTHER_SCREENS.filter(({ name }) => NAMES.includes(name))];

describe.concurrent('whatever comes together covers no score and no button, and leaves half the screen', () => {
  test.for(SCREENS)('$name', async (screen, { expect }) => {
    const page = await openScreen(screen);
    await letAllFloat(page);
    for (const [width, height] of SIZES) {
      await page.setViewportSize({ width, height });
      await page.clock.runFor(300);
      // The page makes room with the browser's next frame, which a stopped clock can't tell.
      await expect.poll(() => covered(page), { message: `at ${width} px` }).toEqual([]);
      expect(await footOf(page)).toBeLessThanOrEqual(0.5);
    }
    await page.context().close();
  });
});

test('a goal is told over an open window, too, and leaves the way out free', async () => {
  const page = await openScreen({ name: 'settings', at: '/#/settings', as: 'demo' });
  // This shows that the page follows the scores.
  await page.getByRole('region', { name: 'Match room reminders' }).waitFor();
  await page.getByRole('button', { name: /^🆕 What's new/ }).click();
  await page.setViewportSize({ width: 390, height: 500 });
  await scoreGoal();
  const goal = page.getByRole('button', { name: /Tap to dismiss$/ });
  await goal.waitFor();
  await page.getByRole('button', { name: 'Close' }).click({ trial: true });
  await goal.click();
  await goal.waitFor({ state: 'detached' });
  await scoreGoal();
  await goal.waitFor();
  await page.getByRole('button', { name: 'Close' }).click();
  await goal.click();
  await page.context().close();
});

test('over a game, a goal takes one line on the upper row, and no tile moves', async () => {
  const page = await openScreen({ name: 'home', at: '/', as: 'Farah' });
  await page.getByRole('region', { name: 'Match room reminders' }).waitFor();
  await page.evaluate("localStorage.setItem('domino.tut', '1'); location.hash = '#/games/domino'");
  for (const name of ['Play vs Bots', 'Start game']) {
    await page.getByRole('button', { name }).click();
  }
  const board = page.locator('.dm-board');
  await board.waitFor();
  const place = await board.boundingBox();
  await scoreGoal();
  const goal = page.getByRole('button', { name: /Tap to dismiss$/ });
  await goal.waitFor();
  expect((await goal.boundingBox())!.height).toBeLessThan(50);
  // The page makes way for news a second after the last touch.
  await page.clock.runFor(2000);
  expect(await board.boundingBox()).toEqual(place);
  await page.context().close();
});

test('a wide screen opens though a file that it asks for ahead got lost', async () => {
  const userAgent = 'Chrome/150.0.0.0';
  const viewport = { width: 1280, height: 800 };
  const options = { serviceWorkers: 'block', userAgent, viewport } as const;
  const page = await app.openAs('demo', '/terms.html', options);
  const asked: string[] = [];
  await page.route(/\/Sidebar-.*js$/, route => {
    asked.push(route.request().resourceType());
    return asked.length > 1 ? route.continue() : route.abort();
  });
  await page.goto(app.game.origin);
  await page.locator('.side').getByText('Predict').waitFor();
  // This browser never asks again for a module that didn't arrive.
  expect(asked[0]).toBe('fetch');
  await page.context().close();
});

test('a window whose file didn’t arrive says so, and opens at the next tap', async () => {
  const userAgent = 'Chrome/150.0.0.0';
  const page = await app.openAs('demo', '/terms.html', { serviceWorkers: 'block', userAgent });
  const asked: string[] = [];
  await page.route(/\/WhatsNew-/, route => {
    asked.push(route.request().resourceType());
    return route.abort();
  });
  await page.goto(`${app.game.origin}/#/settings`);
  const news = page.getByRole('button', { name: /^🆕 What's new/ });
  await news.click();
  await untilRead(page.getByText('Could not open What’s new. Try again.'));
  // This browser never asks again for a module that didn't arrive, so it may not hear of it before it has.
  expect(asked).not.toContain('script');
  await page.unroute(/\/WhatsNew-/);
  await news.click();
  await page.getByRole('dialog', { name: "What's new" }).waitFor();
  await page.context().close();
});
