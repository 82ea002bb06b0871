import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import type { Predictions } from '../src/domain/people/user';
import { startApp, type TestApp } from './support/app';
import { untilRead } from './support/readable';

const START = Date.parse('2027-02-03T16:00:00Z');
const DERBY = 'Arsenal vs Chelsea';
const NEXT = 'Al Ahly vs Zamalek';
/** Between the two taps of somebody who taps twice, in ms. */
const TWICE_MS = 200;

let app: TestApp;
beforeAll(async () => {
  // The season stands still: it would take back the goal that is scored here.
  app = await startApp({ startAt: START, speed: 0 });
});
afterAll(() => app.end());

interface Spot {
  x: number;
  y: number;
}

const picks = (): Predictions =>
  app.game.database.read('app_data/users/demo/predictions') as Predictions;
const lockedIds = (): string[] => Object.keys(picks()).filter(id => picks()[id]?.confirmed);

const openPhone = async (): Promise<Page> => {
  const storageState = structuredClone(await app.deviceOf('demo'));
  for (const origin of storageState.origins) {
    origin.localStorage = origin.localStorage.filter(({ name }) => name !== 'zq_quick_snooze');
  }
  return app.open('predict', {
    storageState,
    hasTouch: true,
    isMobile: true,
    reducedMotion: 'no-preference',
  });
};

const cardOf = (page: Page, clubs: string) => page.getByRole('article', { name: clubs });
const lockOf = (card: Locator) => card.locator('.lock-btn');

const middleOf = async (thing: Locator): Promise<Spot> => {
  const { x, y, width, height } = (await thing.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
};

/** Scrolls until the middle of it is at this height of the screen. */
const bringTo = async (thing: Locator, y: number): Promise<void> => {
  await thing.waitFor({ state: 'attached' });
  // A card that was far away gets its true height only now.
  await expect
    .poll(() =>
      thing.evaluate((element, height) => {
        const { top, bottom } = element.getBoundingClientRect();
        const away = (top + bottom) / 2 - height;
        scrollBy({ top: away, behavior: 'instant' });
        return Math.abs(away) < 2;
      }, y),
    )
    .toBe(true);
};

/**
 * Taps twice on what goes with the first tap, while this lock lies under it. However busy the machine is, the second
 * tap comes as soon.
 */
const tapTwice = async (thing: Locator, lock: Locator): Promise<void> => {
  const page = thing.page();
  await untilRead(thing);
  await page.clock.pauseAt(Number(await page.evaluate('Date.now()')) + 1000);
  const { x, y } = await middleOf(thing);
  await bringTo(lock, y);
  await page.touchscreen.tap(x, y);
  await page.clock.runFor(TWICE_MS);
  await page.touchscreen.tap(x, y);
  await page.clock.resume();
  await thing.waitFor({ state: 'detached' });
  expect(await lock.textContent()).toMatch(/^(Lock prediction|Press again)/);
};

const scoreGoal = async (): Promise<void> => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  const place = matches.findIndex(({ status }) => status === 'IN_PLAY');
  const { home } = matches[place]!.score!.fullTime!;
  const path = `cache_v2/live/matches/${place}/score/fullTime/home`;
  await app.game.database.write(path, Number(home) + 1);
};

test('what is pressed is locked, and nothing else', async () => {
  const page = await openPhone();
  const derby = cardOf(page, DERBY);
  const lock = lockOf(derby);
  const before = lockedIds();

  await bringTo(page.locator('.match-slot', { hasText: 'Arsenal' }).first(), 400);
  await derby.getByRole('button', { name: 'Arsenal', exact: true }).tap();
  await lock.waitFor();

  const notNow = page.getByRole('button', { name: 'Not now' });
  await notNow.tap();
  // A fifth match takes the place of the four.
  await page.getByText('1 match is about to start').waitFor();
  await tapTwice(notNow, lock);

  await bringTo(lock, 400);
  await derby.getByRole('button', { name: /^Rivalry/ }).tap();
  await tapTwice(page.getByRole('dialog').getByRole('button', { name: 'Close' }), lock);

  await scoreGoal();
  await tapTwice(page.getByRole('button', { name: /^GOAL!.*Tap to dismiss$/ }), lock);

  // Now it is meant; and the next pick is where it was seen.
  await bringTo(lock, 260);
  await page.clock.fastForward(600);
  const pick = cardOf(page, NEXT).getByRole('button', { name: 'Draw' });
  await untilRead(pick);
  // A finger doesn't look again: both taps go where the things were seen.
  for (const { x, y } of [await middleOf(lock), await middleOf(pick)]) {
    await page.touchscreen.tap(x, y);
  }
  await untilRead(derby.getByText('🔒 Locked in'));
  const derbyId = (await derby.getAttribute('id'))!.replace('match-', '');
  const nextId = (await cardOf(page, NEXT).getAttribute('id'))!.replace('match-', '');
  expect(lockedIds()).toEqual([...before, derbyId].sort());
  await expect.poll(() => picks()[nextId]).toMatchObject({ choice: 'D' });
});
