/*
 * Checks with a finger on a phone that a tap does what was meant while things open, close and move
 * under it. Most tests tap twice on one spot and then look at what the second tap did, on the page
 * or in the stored predictions and follows. openPhone brings back a prompt that the device had put
 * off, and tapAway lays a lock button under the thing that is about to go. The tests share one app
 * and its database, so a goal or a follow written by one is still there for the next.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import type { Predictions } from '../src/domain/people/user';
import { startApp, type TestApp } from './support/app';
import { untilRead } from './support/readable';
import { spotOf, tapTwice } from './support/tapTwice';

const START = Date.parse('2027-02-03T16:00:00Z');
const DERBY = 'Arsenal vs Chelsea';
const NEXT = 'Al Ahly vs Zamalek';
let app: TestApp;
beforeAll(async () => {
  // The season stands still: it would take back the goal that is scored here.
  app = await startApp({ startAt: START, speed: 0 });
});
afterAll(() => app.end());

const picks = (): Predictions =>
  app.game.database.read('app_data/users/demo/predictions') as Predictions;
const lockedIds = (): string[] => Object.keys(picks()).filter(id => picks()[id]?.confirmed);

/** A phone on which what this key puts off comes again. */
const openPhone = async (route: string, key = ''): Promise<Page> => {
  // The device's state is copied before entries are taken out of it, so that the state of other
  // pages keeps them.
  const storageState = structuredClone(await app.deviceOf('demo'));
  for (const origin of storageState.origins) {
    origin.localStorage = origin.localStorage.filter(({ name }) => name !== key);
  }
  return app.open(route, {
    storageState,
    hasTouch: true,
    isMobile: true,
    reducedMotion: 'no-preference',
  });
};

const cardOf = (page: Page, clubs: string) => page.getByRole('article', { name: clubs });
const lockOf = (card: Locator) => card.locator('.lock-btn');

/** Scrolls until the middle of it is at this height of the screen. */
const bringTo = async (thing: Locator, y: number): Promise<void> => {
  await thing.waitFor({ state: 'attached' });
  // A card that was far away gets its true height only now.
  await expect
    .poll(() =>
      thing.evaluate((element, height) => {
        const { top, bottom } = element.getBoundingClientRect();
        // With edges at 700 and 740 and a wanted height of 400, the middle is 720, so the page
        // scrolls by 320 and the answer is no. Only a later look that finds it less than 2 px away
        // ends the poll, so a card that changes its size on the way is brought into place again.
        const away = (top + bottom) / 2 - height;
        scrollBy({ top: away, behavior: 'instant' });
        return Math.abs(away) < 2;
      }, y),
    )
    .toBe(true);
};

/** Taps twice on what goes with the first tap, while this lock lies under it. */
const tapAway = async (thing: Locator, lock: Locator): Promise<void> => {
  // The lock is moved to the height of the tap before the taps fall. Once the first has removed
  // the thing on top, the second lands on the lock.
  await tapTwice(thing, { prepare: ({ y }) => bringTo(lock, y) });
  await thing.waitFor({ state: 'detached' });
  // Either text means that the pick is still open: the stray tap has not locked it.
  expect(await lock.textContent()).toMatch(/^(Lock prediction|Press again)/);
};

/**
 * Adds a home goal to the first match in play, straight in the database: 1 becomes 2, and a
 * missing score counts as 0 and becomes 1. The match's place in the list is part of the path.
 */
const scoreGoal = async (): Promise<void> => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  const place = matches.findIndex(({ status }) => status === 'IN_PLAY');
  const { home } = matches[place]!.score!.fullTime!;
  const path = `cache_v2/live/matches/${place}/score/fullTime/home`;
  await app.game.database.write(path, Number(home) + 1);
};

test('what is pressed is locked, and nothing else', async () => {
  const page = await openPhone('predict', 'zq_quick_snooze');
  const derby = cardOf(page, DERBY);
  const lock = lockOf(derby);
  // Taken before anything is touched, so that the comparison at the end shows exactly what this
  // test has locked.
  const before = lockedIds();

  await bringTo(page.locator('.match-slot', { hasText: 'Arsenal' }).first(), 400);
  await derby.getByRole('button', { name: 'Arsenal', exact: true }).tap();
  await lock.waitFor();

  const notNow = page.getByRole('button', { name: 'Not now' });
  // A fifth match takes the place of the four. Right after something has moved there, a tap doesn't count.
  const fifth = page.getByText('1 match is about to start');
  // A tap answers nothing, which counts as not yet: "Not now" is tapped every 200 ms until the
  // fifth match has appeared.
  await expect
    .poll(async () => (await fifth.isVisible()) || (await notNow.tap()), { interval: 200 })
    .toBe(true);
  await tapAway(notNow, lock);

  await bringTo(lock, 400);
  await derby.getByRole('button', { name: /^Rivalry/ }).tap();
  await tapAway(page.getByRole('dialog').getByRole('button', { name: 'Close' }), lock);

  await scoreGoal();
  await tapAway(page.getByRole('button', { name: /^GOAL!.*Tap to dismiss$/ }), lock);

  // Now it is meant; and the next pick is where it was seen.
  await bringTo(lock, 260);
  // Gives the page time to accept taps again after the last thing has moved.
  await page.clock.fastForward(600);
  const pick = cardOf(page, NEXT).getByRole('button', { name: 'Draw' });
  await untilRead(pick);
  // A finger doesn't look again: both taps go where the things were seen.
  for (const { x, y } of [await spotOf(lock), await spotOf(pick)]) {
    await page.touchscreen.tap(x, y);
  }
  await untilRead(derby.getByText('🔒 Locked in'));
  const derbyId = (await derby.getAttribute('id'))!.replace('match-', '');
  const nextId = (await cardOf(page, NEXT).getAttribute('id'))!.replace('match-', '');
  // Exactly one lock has been added. The pick tapped right after it is stored as a draw but stays
  // unlocked, and it would have been missed if locking had shifted the cards.
  expect(lockedIds()).toEqual([...before, derbyId].sort());
  await expect.poll(() => picks()[nextId]).toMatchObject({ choice: 'D' });
});

/** What can be pressed in the next window at the moment in which it opens. */
const pressableAtFirst = (page: Page): Promise<string> =>
  page.evaluate(
    () =>
      new Promise(resolve => {
        // Attributes are watched too, because a dialog that is already in the page opens by an
        // attribute and adds no element. The style is read in the first callback that finds it
        // open, before a finger could reach it.
        new MutationObserver((_, observer) => {
          const opened = document.querySelector('dialog:modal');
          if (!opened) return;
          observer.disconnect();
          resolve(getComputedStyle(opened).pointerEvents);
        }).observe(document, { subtree: true, childList: true, attributes: true });
      }),
  );

test('a second tap takes nothing back, skips no step, and closes nothing that the first has opened', async () => {
  const page = await openPhone('clubs/5102', 'zq_results_popup');
  // Only the first wording is tied to the start of the name; "right" may stand anywhere in it.
  const results = page.getByRole('dialog', { name: /^Your results are in|right/ });
  expect(await pressableAtFirst(page)).toBe('none');
  await results.getByRole('button', { name: 'Close' }).tap();
  await results.waitFor({ state: 'detached' });

  // A second tap that counted would hit the button in its new state and end the following again.
  await tapTwice(page.getByRole('button', { name: 'Follow', exact: true }));
  await page.getByRole('button', { name: 'Following ✓' }).waitFor();
  const path = 'app_data/users/demo/follows/5102';
  await expect.poll(() => app.game.database.read(path)).toMatchObject({ goals: true });

  await tapTwice(page.getByRole('link', { name: /^Notifications, \d+ new/ }));
  await untilRead(results.getByRole('button', { name: 'My history' }));

  await page.goto(`${app.game.origin}/#/settings`);
  await page.getByRole('button', { name: 'Replay welcome tour' }).tap();
  // If both taps counted, the tour would already be at step 3.
  await tapTwice(page.getByRole('button', { name: 'Next' }));
  await untilRead(page.getByText('Step 2 of 3'));
});

test('the end of a page stays where it is when an offer below it goes', async () => {
  const page = await openPhone('settings', 'zq_quick_snooze');
  const offer = page.getByRole('button', { name: 'Not now' });
  const footSpace = () =>
    page.evaluate(() => document.documentElement.style.getPropertyValue('--foot-space'));
  await offer.waitFor();
  // The room for the offer has to be there before the page is scrolled to its end, or the end
  // would move afterwards.
  await expect.poll(footSpace).not.toBe('');
  await page.evaluate(() => scrollTo({ top: 1e6, behavior: 'instant' }));
  const last = page.locator('#page').getByRole('button').last();
  const before = await spotOf(last);
  // Another offer may follow the first. A tap answers nothing, so the poll goes on until no offer
  // is visible.
  await expect
    .poll(async () => (await offer.isVisible()) && (await offer.tap()), { interval: 700 })
    .toBe(false);
  // The page makes way a second after the last touch.
  await page.evaluate(() => new Promise(done => requestAnimationFrame(() => setTimeout(done))));
  await page.clock.fastForward(2000);
  expect(await spotOf(last)).toEqual(before);

  // The extra room is given up only here, with the page's end out of sight and a touch at the edge
  // of the screen.
  await page.evaluate(() => scrollTo({ top: 0, behavior: 'instant' }));
  await page.touchscreen.tap(2, 400);
  await expect.poll(footSpace).toBe('');
});

test('a second tap on "Send" leaves the keyboard open for the next message', async () => {
  const page = await openPhone('rooms');
  await page.getByRole('link', { name: /LIVE/ }).first().tap();
  await page.getByRole('tab', { name: 'Chat' }).tap();
  const message = page.getByLabel('Write a message');
  await message.fill('What a match');
  await tapTwice(page.getByRole('button', { name: 'Send' }));
  await expect.poll(() => message.inputValue()).toBe('');
  // Typing goes to whatever has the focus, while fill would focus the field by itself and hide
  // that it had been lost.
  await page.keyboard.type('Again');
  expect(await message.inputValue()).toBe('Again');
});

test('what has just opened can’t be pressed yet, with reduced motion neither', async () => {
  const page = await app.openAs('demo', 'predict');
  const more = cardOf(page, DERBY).getByRole('button', { name: /^Rivalry/ });
  // The watcher has to start before the click, and can't be awaited before it: it answers only
  // once a window has opened.
  const [atFirst] = await Promise.all([pressableAtFirst(page), more.click()]);
  expect(atFirst).toBe('none');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
});
