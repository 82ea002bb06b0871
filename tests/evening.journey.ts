/*
 * Follows one match evening from a new account to the owner's work on the next morning. Maya
 * registers, locks a pick, follows Arsenal, chats with Farah and learns her result; then Farah
 * takes over the phone, and the owner deals with a reported message and a player's photo. The
 * steps build on each other, so their order matters: the club chosen in the tour leads to the
 * pick, and the goal that is scored gives the name used for the replay and the photo. What the
 * season decides is read from the backend's data, and the pages are then expected to show it.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { clubOfCode } from '../backend/football/clubs';
import { createTestPhones } from '../backend/push/testPhones';
import type { Match } from '../src/domain/match/match';
import { OWNER_NAME } from '../src/domain/people/owner';
import type { PredictionRecord } from '../src/domain/people/user';
import { PASSWORD, startApp, type TestApp } from './support/app';
import { takePhone, workerOf } from './support/phone';
import { pressLock } from './support/pressLock';
import { untilRead } from './support/readable';
import { MATCH_DAY } from './support/screens';

const MINUTE = 60_000;
/**
 * 17 hours after the start of the match day.
 */
const NEXT_MORNING = MATCH_DAY + 17 * 60 * MINUTE;
const ARSENAL = clubOfCode('ARS');
/** A room's bar and tabs lie over the top of the screen; in px. */
const ROOM_HEAD = 101;

let app: TestApp;
/**
 * The key is handed over as a function, because app gets its value only in beforeAll: reading it
 * here at once would fail.
 */
const phones = createTestPhones(() => app.game.push.publicKey);
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0, post: phones.post });
});
afterAll(() => app.end());

const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name, exact: true }).first().click();
const turnTo = (page: Page, name: string): Promise<void> =>
  page
    .getByRole('navigation', { name: 'Primary' })
    .getByRole('link', { name, exact: true })
    .click();

const register = async (page: Page, name: string): Promise<void> => {
  await press(page, 'Create account');
  await page.getByLabel('Username').fill(name);
  await page.getByLabel('Email').fill(`${name}@example.com`);
  await page.getByLabel('Password').fill(PASSWORD);
  // The button that opened the form has the same name, so this one is looked for inside the form.
  await page.locator('form').getByRole('button', { name: 'Create account' }).click();
};

/** The tour builds a newcomer's card, and leads to it. */
const takeTour = async (page: Page, name: string): Promise<void> => {
  const tour = page.getByRole('dialog', { name: 'Welcome tour' });
  const line = await tour.getByRole('heading', { name }).boundingBox();
  expect(line!.height, 'the name stands on one line').toBeLessThan(60);
  // The club is picked between the two "Next" steps. lockFirstPick and askForAlerts rely on it
  // being Arsenal.
  for (const step of ['Next', 'Arsenal', 'Next', 'Finish']) await press(page, step);
  await page.getByRole('article', { name }).getByText('Arsenal').waitFor();
};

const lockFirstPick = async (page: Page): Promise<void> => {
  await turnTo(page, 'Predict');
  // Arsenal was chosen in the tour.
  await page.getByRole('button', { name: 'Premier League', pressed: true }).waitFor();
  await press(page, /^Save \d/);
  const card = page.getByRole('article', { name: 'Arsenal vs Chelsea' });
  await card.getByRole('button', { name: 'Arsenal', exact: true }).click();
  await pressLock(card);
  await untilRead(card.getByText('🔒 Locked in'));
};

/** From the club's page, the bell leads to the alerts, and from there it isn't far to the switch. */
const askForAlerts = async (page: Page): Promise<void> => {
  await turnTo(page, 'Explore');
  await press(page, 'Arsenal');
  await press(page, 'Follow');
  // Only the beginning of the name is fixed, since a number of new alerts may follow it.
  await page.getByRole('link', { name: /^Notifications/ }).click();
  await page.getByRole('link', { name: 'Settings', exact: true }).click();
  await press(page, 'Turn on for this device');
  await page.getByText('✓ On for this device').waitFor();
};

/**
 * Reads the live matches afresh at each call, so that a condition built on it sees the latest
 * state. It counts on Arsenal playing at home in one of them.
 */
const arsenalMatch = (): Match => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  return matches.find(({ homeTeam }) => homeTeam.id === ARSENAL.id)!;
};

/**
 * Moves the season on in the caller's steps until the condition holds, which is checked before
 * each step. More than 101 steps are taken for a failure. At the end it waits for the push
 * messages, so that the phone's list is complete when a test reads it.
 */
const playUntil = async (isReached: () => boolean, play: () => Promise<void>): Promise<void> => {
  for (let steps = 0; !isReached(); steps++) {
    if (steps > 100) throw new Error('it never happens');
    await play();
  }
  await app.game.push.settled();
};

const say = async (page: Page, text: string): Promise<void> => {
  await page.getByLabel('Write a message').fill(text);
  await page.getByLabel('Write a message').press('Enter');
};

const reportMessage = async (page: Page, text: string): Promise<void> => {
  const message = page.getByRole('listitem').filter({ hasText: text });
  await message
    .getByRole('button', { name: /^Options for this message/ })
    .last()
    .click();
  await message.getByRole('button', { name: 'Report' }).click();
  await message.getByRole('button', { name: 'Spam or links' }).click();
};

/** A tap on the line of events shows the goal, however far the page was scrolled. */
const replayGoal = async (page: Page, scorer: string): Promise<void> => {
  const goal = page.getByRole('button', { name: new RegExp(`^Replay .*${scorer}`) });
  // The function runs in the browser and can't see ROOM_HEAD, so the height is passed in.
  // scrollIntoView puts the mark at the top edge, under the bars; scrolling back by 101 + 10 = 111
  // px leaves it 10 px below them, where it can be clicked.
  await goal.evaluate((mark, head) => {
    mark.scrollIntoView();
    scrollBy(0, -head);
  }, ROOM_HEAD + 10);
  await goal.click();
  const stage = page.getByRole('region', { name: 'Last action' });
  await stage.getByRole('button', { name: 'Close' }).waitFor();
  // The page may still be scrolling, hence the poll. The stage must end up below the bars and not
  // behind them.
  await expect.poll(async () => (await stage.boundingBox())!.y).toBeGreaterThanOrEqual(ROOM_HEAD);
};

/**
 * Plays a single round: a fitting tile is clicked as soon as there is one, otherwise the page's
 * clock goes on by 700 ms for the others. The step back at the end leaves the table with the
 * result still open.
 */
const playDominoes = async (page: Page): Promise<void> => {
  await turnTo(page, 'Games');
  await page.locator('[data-game=domino]').getByRole('link').click();
  for (const name of ['Play vs Bots', 'Skip', 'Start game']) await press(page, name);
  const tile = page.locator('.dm-hand.myturn .ok').first();
  const goOn = page.getByRole('button', { name: 'Continue' });
  while (!(await goOn.isVisible())) {
    if (await tile.isVisible()) await tile.click();
    else await page.clock.runFor(700);
  }
  await page.goBack();
};

/** Without anybody doing anything, the page tells what the pick earned, and the points count in the table. */
const learnResult = async (page: Page, name: string): Promise<void> => {
  // Maya has locked one pick only, so the first record is the one whose points the page must name.
  const picks = app.game.database.read(`app_data/users/${name}/predictions`) as object;
  const [{ ppEarned }] = Object.values(picks) as [PredictionRecord];
  await page.getByText(`+${ppEarned} PP earned`).waitFor();
  await press(page, 'Got it');
  // The closed window steps back in the history: no person is quick enough to get in its way, but a test is.
  await expect.poll(() => page.evaluate(() => history.state?.level?.windows ?? 0)).toBe(0);
  await turnTo(page, 'Predict');
  await page.getByRole('link', { name: 'Leaderboard' }).click();
  await page.getByText(`with ${ppEarned} PP`).waitFor();
};

/**
 * The same browser changes hands, with all that it has stored. The greeting with the new name
 * shows that the next person is really signed in.
 */
const handOver = async (page: Page, next: string): Promise<void> => {
  await turnTo(page, 'Me');
  await page.getByRole('link', { name: 'Settings', exact: true }).click();
  await page.locator('#page').getByRole('button', { name: 'Sign out' }).click();
  await app.signIn(page, next);
  await page.getByRole('heading', { name: `, ${next}` }).waitFor();
};

const openTool = async (owner: Page, name: RegExp): Promise<void> => {
  await turnTo(owner, 'Control room');
  await owner.locator('#page').getByRole('link', { name }).click();
};

test('an evening on two phones, and the owner’s morning after', async () => {
  const phone = phones.add();
  // A page outside the app comes first, so that the phone is in place before the app itself loads.
  const maya = await app.open('/terms.html');
  await takePhone(maya.context(), phone);
  await maya.goto(app.game.origin);
  await register(maya, 'Maya');
  await takeTour(maya, 'Maya');
  await lockFirstPick(maya);
  await askForAlerts(maya);

  await app.advance(6 * MINUTE);
  await maya.getByRole('link', { name: /^Match room is open/ }).click();
  const storageState = await app.deviceOf('Farah');
  // Farah joins the room that Maya has open. Cutting off the first two characters of the hash
  // makes a route of it: "#/rooms/x" becomes "rooms/x".
  const farah = await app.open(new URL(maya.url()).hash.slice(2), { storageState });
  await say(farah, 'Evening, everybody');
  await maya.getByText('Evening, everybody').waitFor();
  await turnTo(maya, 'Home');

  // The pages' clocks stand still meanwhile, so that nobody misses anything that shows for a few seconds.
  const hasScored = () => Boolean(arsenalMatch().score?.fullTime?.home);
  await playUntil(hasScored, () => app.game.advance(MINUTE));
  await maya.getByRole('button', { name: /GOAL!/ }).first().waitFor();
  const news = phone.received.map(({ payload }) => payload).find(({ tag }) => /:goal:/.test(tag))!;
  const worker = await workerOf(maya);
  // The backend's message ended up in the test phone's list. Here it is given to the page's
  // service worker, which has to show it as a notification.
  await worker.push(news);
  expect((await worker.shown())[0]?.body).toContain(news.title);
  await worker.tap(`m:${arsenalMatch().id}`);
  await maya.getByRole('heading', { name: 'Arsenal' }).waitFor();
  // The page's clock catches up with the season's.
  await maya.reload();
  await press(maya, 'Form, table & rivalry');
  await maya.getByRole('link', { name: '💬 Join the match room' }).click();
  // "GOAL! Smith" gives "Smith". The name is used below for the replay, the search and the squad,
  // so nothing else may follow it in the title.
  const scorer = news.title.split('GOAL! ')[1]!;
  await replayGoal(maya, scorer);

  const isOver = () => arsenalMatch().status === 'FINISHED';
  // Unlike the steps before the goal, these move the pages' clocks as well.
  await playUntil(isOver, () => app.advance(5 * MINUTE));
  await learnResult(maya, 'Maya');
  await maya.goto(farah.url());
  await maya.getByRole('tab', { name: 'Chat' }).click();
  await say(maya, 'Free shirts, write to me');
  // Somebody who has used the chat is still there, whatever happened in the match.
  await reportMessage(farah, 'Free shirts, write to me');
  await handOver(maya, 'Farah');
  await playDominoes(maya);

  await app.game.setNow(NEXT_MORNING);
  const owner = await app.openAs(OWNER_NAME);
  await openTool(owner, /Today/);
  const accounts = Object.keys(app.game.database.read('app_data/users') as object);
  await owner.getByText(`${accounts.length} accounts.`).waitFor();

  await openTool(owner, /Reports/);
  const message = farah.getByText('Free shirts, write to me');
  // The message has to be seen first: otherwise its absence after the deletion would prove
  // nothing.
  await message.waitFor();
  const report = owner.getByRole('listitem').filter({ hasText: 'Free shirts' });
  await report.getByRole('button', { name: 'Delete the content' }).click();
  await report.getByRole('button', { name: 'Delete the content' }).click();
  await message.waitFor({ state: 'detached' });

  await openTool(owner, /Photo desk/);
  await owner.getByLabel('Search any player').fill(scorer);
  await press(owner, `Fix ${scorer}`);
  // The path is relative to the working directory, so the tests have to be started from the
  // project's root.
  await owner.locator('input[type=file]').first().setInputFiles('public/icons/i512.png');
  await press(owner, 'Save as is');
  const player = owner.getByRole('listitem').filter({ hasText: scorer }).first();
  await player.getByText('Fixed', { exact: true }).waitFor();
  // The scorer is found by name in Arsenal's squad, which works because the goal awaited above was
  // a home goal.
  const { id } = app.game.season.football.squad(ARSENAL.id).find(({ name }) => name === scorer)!;
  await farah.goto(`${app.game.origin}/#/players/${ARSENAL.id}/${id}`);
  // The new photo must reach another person's page too, where it arrives as a data URL.
  await farah.locator('#page img[src^="data:"]').first().waitFor();
});
