import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import { PHOTO_EDITORS, rolePath } from '../src/domain/people/roles';
import { snoozeMatches } from '../src/domain/picks/quickPredict';
import { startApp, type TestApp } from './support/app';
import { wavOf } from './support/recordings';

const MINUTE = 60_000;
/** Liverpool plays Man United, and will score again. */
const START = Date.parse('2027-02-03T16:00:00Z');
/** The most minutes until the next goal. */
const PATIENCE = 45;

let app: TestApp;
let player: Page;
beforeAll(async () => {
  app = await startApp({ startAt: START, speed: 0 });
  player = await openAs('demo', 'predict');
  await watchGoals(player);
});
afterAll(() => app.end());

/** The strip for quick picks would cover the studios: it is put off for all matches, for good. */
const noOffers = (): string => {
  const leagues = app.game.database.read('cache_v2/fixtures') as unknown as {
    [leagueId: string]: { data?: Match[] };
  };
  const matches = Object.values(leagues).flatMap(({ data = [] }) => data);
  return JSON.stringify(snoozeMatches({}, matches, Date.parse('2100-01-01')));
};

const openAs = async (name: string, route: string): Promise<Page> => {
  const storageState = await app.deviceOf(name);
  for (const entry of storageState.origins.flatMap(({ localStorage }) => localStorage)) {
    if (entry.name === 'zq_quick_snooze') entry.value = noOffers();
  }
  const page = await app.open(route, { storageState });
  await page.locator('#page h1').waitFor();
  return page;
};

const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name }).first().click();

interface Noted {
  /** The pictures that filled the screen after goals. */
  pictures: Set<string>;
  /** Lengths of the recordings that were played, in tenths of a second. */
  sounds: Set<number>;
}
const noted = (page: Page) =>
  page.evaluate(() => {
    const { pictures, sounds } = (globalThis as unknown as { noted: Noted }).noted;
    return { pictures: [...pictures], sounds: [...sounds] };
  });

/** A goal is over in seconds: the page itself notes what could be seen and heard. */
const watchGoals = async (page: Page): Promise<void> => {
  // Browsers play no sound before a touch.
  await page.locator('h1').click();
  await page.evaluate(() => {
    const goals: Noted = { pictures: new Set(), sounds: new Set() };
    Object.assign(globalThis, { noted: goals });
    new MutationObserver(() => {
      for (const picture of document.querySelectorAll<HTMLImageElement>(
        '[aria-label^="Goal!"] > img',
      )) {
        goals.pictures.add(picture.src);
      }
    }).observe(document.body, { childList: true, subtree: true });
    const { start } = AudioBufferSourceNode.prototype;
    AudioBufferSourceNode.prototype.start = function (...when) {
      goals.sounds.add(Math.round((this.buffer?.duration ?? 0) * 10));
      return start.apply(this, when);
    };
  });
};

const scores = (): string => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  return JSON.stringify(matches.map(({ score }) => score));
};

const playUntil = async (hasHappened: () => Promise<boolean>): Promise<void> => {
  for (let minute = 0; minute < PATIENCE; minute += 1) {
    const before = scores();
    // The page's clock goes first: a goal that was already there before the jump would be over with it.
    await player.clock.fastForward(MINUTE);
    await app.game.advance(MINUTE);
    // The page finds out who has scored, and how they celebrate.
    if (scores() !== before) await player.waitForTimeout(1500);
    if (await hasHappened()) return;
  }
  throw new Error(`Not within ${PATIENCE} minutes`);
};

const drawPicture = async (page: Page): Promise<Buffer> => {
  const text = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d')!;
    context.fillStyle = '#c8102e';
    context.fillRect(75, 0, 150, 150);
    return canvas.toDataURL().split(',')[1]!;
  });
  return Buffer.from(text, 'base64');
};

test('a new celebration comes with the next goal, and a new sound with the one after it', async () => {
  const editor = await openAs('Lina', 'admin-celebrations');
  const choose = async (list: string, option: RegExp): Promise<void> => {
    await press(editor, list);
    await editor.getByRole('option', { name: option }).click();
  };
  const stars = app.game.database.read('app_data/celebrations') as {
    [player: string]: { name: string; pics: object };
  };
  const scorer = Object.values(stars).find(({ pics }) => Object.keys(pics).length === 2)!.name;
  await choose('Club:', /^Liverpool/);
  await choose('Player:', new RegExp(scorer));
  for (const left of [1, 0]) {
    await press(editor, 'Remove');
    await press(editor, 'Delete it');
    await editor.getByRole('heading', { name: `${scorer} · ${left}/6` }).waitFor();
  }
  const buffer = await drawPicture(editor);
  const picture = { name: 'knee slide.png', mimeType: 'image/png', buffer };
  await editor.getByLabel('Add a celebration picture').setInputFiles(picture);
  await press(editor, 'Save as is');
  await editor.getByText('🎉 Saved. It can appear in the next goal alert.').waitFor();
  await playUntil(async () => (await noted(player)).pictures.some(src => src.startsWith('data:')));

  const owner = await openAs('Ostrand', 'admin-sounds');
  const roar = { name: 'roar.wav', mimeType: 'audio/wav', buffer: wavOf(8) };
  await owner.getByLabel('Upload Goal sound').setInputFiles(roar);
  await owner.getByLabel('End (6.0s)').fill('1.7');
  await press(owner, 'Save for everybody');
  await owner.getByText('Saved. Everybody hears it from the next event.').waitFor();
  await owner.getByText('Now: your sound (roar.wav).').waitFor();
  await playUntil(async () => (await noted(player)).sounds.includes(17));
});

test('a derby’s card has its video loop', async () => {
  const editor = await openAs('Karim', 'admin-cards');
  await editor.getByLabel('Search rivalries').fill('north west');
  const derby = editor.getByRole('article', { name: 'North West Derby' });
  await derby.locator('input[type=file]').setInputFiles('public/fx/bolt.mp4');
  await editor.getByText('Saved.', { exact: true }).waitFor();
  await player.reload();
  const card = player.getByRole('article', { name: 'Liverpool vs Man United' }).first();
  await card.locator('.rv-media video[src*="/blob/"]').waitFor({ state: 'attached' });
});

test('when the role is taken away halfway, the messages are true and the work is still there', async () => {
  const designer = await openAs('Lina', 'admin-cards');
  await press(designer, /Frost/);
  await app.game.database.write(`${PHOTO_EDITORS}/Lina`, null);
  await press(designer, /^💾 Save for special matches/);
  await designer.getByText('Could not save. Are you signed in securely?').waitFor();
  const frost = designer.getByRole('button', { name: /Frost/ });
  expect(await frost.getAttribute('aria-pressed')).toBe('true');

  const editor = await openAs('Karim', 'admin-rivalries');
  const link = editor.getByLabel('El Clásico picture link');
  await link.fill('https://clips.example/1.mp4');
  await app.game.database.write(`${rolePath('rivalry')}/Karim`, null);
  await link.press('Enter');
  await editor.getByText('Not saved: You are not allowed to do this.').waitFor();
  expect(await link.inputValue()).toBe('https://clips.example/1.mp4');
});

test.each([
  ['a design', 'admin-cards', '#/predict', (page: Page) => press(page, /Frost/)],
  [
    // Only its editor closes.
    'a cut sound',
    'admin-sounds',
    '#/admin-sounds',
    async (page: Page) => {
      const roar = { name: 'roar.wav', mimeType: 'audio/wav', buffer: wavOf(8) };
      await page.getByLabel('Upload Goal sound').setInputFiles(roar);
      await page.getByLabel('End (6.0s)').fill('1.7');
    },
  ],
])('%s is not left without a question', async (_, studio, next, work) => {
  const page = await openAs('Ostrand', 'predict');
  await page.evaluate(`location.hash = '#/${studio}'`);
  await work(page);
  await page.evaluate("location.hash = '#/home'");
  await press(page, 'Keep editing');
  // No person is as quick as this: the browser may still be on its way back to the studio.
  await expect.poll(() => page.evaluate('history.state?.level?.windows')).toBe(1);
  await page.goBack();
  await press(page, 'Leave');
  await expect.poll(() => page.evaluate('history.state?.level?.windows ?? 0')).toBe(0);
  await expect.poll(() => page.evaluate('location.hash')).toBe(next);
});
