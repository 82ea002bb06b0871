import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { isRecord } from '../src/domain/base/isRecord';
import { startApp, type TestApp } from './support/app';
import { wavOf } from './support/recordings';
import { MATCH_DAY } from './support/screens';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** The way any player gets there: from Settings. */
const openCheck = async (name: string, prepare?: (page: Page) => Promise<unknown>) => {
  const page = await app.openAs(name, '/terms.html');
  await prepare?.(page);
  await page.goto(`${app.game.origin}/#/settings`);
  await page.getByRole('button', { name: 'Run the system check' }).click();
  await page.getByRole('dialog', { name: 'System check' }).waitFor();
  return page;
};

/** The rows that aren't green, after a run. */
const run = async (page: Page): Promise<string[]> => {
  await page.getByRole('button', { name: /^Run (all checks|again)$/ }).click();
  await page.getByRole('button', { name: 'Run again' }).waitFor();
  const rows = page.locator('li[id^=check-]:is([data-status=fail], [data-status=warn])');
  const found = await rows.evaluateAll(all =>
    all.map(row => `${row.id.slice('check-'.length)}: ${row.dataset.status}`),
  );
  return found.sort();
};

/** On this machine: no internet, a page in a browser, and cases that the season shows. */
const FOR_ALL = ['aiLib: fail', 'install: warn', 'jobsOnTime: warn', 'videoFeeds: warn'];
const FOR_OWNER = [...FOR_ALL, 'fairPlayReport: warn', 'techServer: warn'];

const dataOf = (name: string): unknown => {
  const data = structuredClone(app.game.database.read('app_data')) as Record<string, unknown>;
  const users = data.users as Record<string, Record<string, unknown>>;
  delete users[name]?.lastCheck;
  if (isRecord(data.reports)) delete data.reports['comment:__check:probe'];
  return data;
};

describe('the season is in order', () => {
  test.each([
    ['Ostrand', FOR_OWNER],
    ['demo', FOR_ALL],
    ['Lina', FOR_ALL],
    ['Karim', FOR_ALL],
    ['Salma', FOR_ALL],
    ['Farah', FOR_ALL],
  ])('for %s, and a run leaves no trace', async (name, expected) => {
    const page = await openCheck(name);
    const before = dataOf(name);
    expect(await run(page)).toEqual([...expected].sort());
    expect(dataOf(name)).toEqual(before);
    await page.context().close();
  });
});

test('a person’s own files go the same way as the editors’, and nothing of them stays', async () => {
  const page = await openCheck('Ostrand');
  await run(page);
  const before = dataOf('Ostrand');
  const trials = page.locator('li[id^=check-]').filter({ has: page.locator('input[type=file]') });
  expect(await trials.count()).toBe(6);
  for (const trial of await trials.all()) {
    const isSound = (await trial.locator('audio, input[accept="audio/*"]').count()) > 0;
    await trial
      .locator('input')
      .setInputFiles(
        isSound
          ? { name: 'stadium.wav', mimeType: 'audio/wav', buffer: wavOf(9) }
          : 'public/icons/i512.png',
      );
    await trial.getByRole('button', { name: 'Test again' }).waitFor();
    expect(await trial.getAttribute('data-status')).toBe('pass');
  }
  expect(dataOf('Ostrand')).toEqual(before);
  await page.context().close();
});

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const VIDEOS_JOB = 'cache_v2/meta/jobs/videos/last';

/** For a player. */
const NEED_CONNECTION = [
  'appLinks',
  'claims',
  'dbRead',
  'followSave',
  'jobsOnTime',
  'ownSave',
  'passwordHelp',
  'photopea',
  'profileSave',
  'recapData',
  'recapSpeed',
  'reportSave',
  'roomSave',
  'rulesMode',
  'serverLock',
  'sessionServer',
  'videoApiKey',
  'videoFeeds',
];

/** Resolves once the files that the checks need are there. */
const nothingComes = async (page: Page): Promise<void> => {
  let last = Date.now();
  page.on('request', () => {
    last = Date.now();
  });
  await expect.poll(() => Date.now() - last).toBeGreaterThan(1000);
};

/** What breaks, for whom, how, and which rows change because of it. `after` happens once the window is open. */
const FAULTS: readonly {
  fault: string;
  name?: string;
  prepare?(page: Page): Promise<unknown>;
  after?(page: Page): Promise<unknown>;
  rows: readonly string[];
}[] = [
  {
    fault: 'the lock lets strangers in',
    prepare: page => page.route('**/api/lock', route => route.fulfill({ json: { ok: true } })),
    rows: ['serverLock: fail'],
  },
  {
    fault: 'any password opens an account',
    prepare: page =>
      page.route('**/api/session', route =>
        route.request().method() === 'POST'
          ? route.fulfill({ json: { token: 'x' } })
          : route.continue(),
      ),
    rows: ['sessionServer: fail'],
  },
  {
    fault: 'nobody says which Android app is ours',
    prepare: page => page.route('**/assetlinks.json', route => route.fulfill({ status: 404 })),
    rows: ['appLinks: fail'],
  },
  {
    fault: 'the phone is 5 minutes fast',
    prepare: page => page.clock.setSystemTime(MATCH_DAY + 5 * MINUTE),
    rows: ['clock: warn'],
  },
  {
    fault: 'a role is taken away after the page has opened',
    name: 'Lina',
    after: async page => {
      // By then, the check has read the roles.
      await run(page);
      await app.game.database.write('app_data/photoeditors', null);
    },
    rows: ['savePhoto: fail'],
  },
  {
    fault: 'the browser has no sound',
    prepare: page =>
      page.addInitScript('delete window.AudioContext; delete window.webkitAudioContext'),
    rows: ['audio: fail'],
  },
  {
    fault: 'titles of cards are too big',
    after: page => page.addStyleTag({ content: '.rv-name { font-size: 4rem !important }' }),
    rows: ['cardTitleFit: fail'],
  },
  {
    fault: 'the lock-in scene goes on whatever the person does',
    after: page => page.evaluate("addEventListener('wheel', e => e.stopImmediatePropagation())"),
    rows: ['lockFxCleanup: fail'],
  },
  {
    fault: 'somebody may not speak in match rooms',
    name: 'Yusuf',
    rows: ['roomSave: warn'],
  },
  {
    fault: 'the videos were last read 25 hours ago',
    after: () => app.game.database.write(VIDEOS_JOB, MATCH_DAY - 25 * HOUR),
    rows: ['jobsOnTime: fail'],
  },
  {
    fault: 'there is no connection',
    after: async page => {
      // The videos were fetched earlier, in a quiet moment, so the device shows them all the same.
      await expect.poll(() => page.evaluate('localStorage.trovalo_feeds_v1')).toBeTruthy();
      await nothingComes(page);
      await page.context().setOffline(true);
    },
    rows: NEED_CONNECTION.map(id => `${id}: fail`),
  },
];

const idOf = (row: string): string => row.split(':')[0]!;

describe('the right rows turn red when', () => {
  test.each(FAULTS)('$fault', async ({ name = 'demo', prepare, after, rows }) => {
    const page = await openCheck(name, prepare);
    const jobs = app.game.database.read(VIDEOS_JOB);
    await after?.(page);
    const changed = rows.map(idOf);
    const others = FOR_ALL.filter(row => !changed.includes(idOf(row)));
    expect(await run(page)).toEqual([...others, ...rows].sort());
    // The rows tell what was refused; a banner about a lost change would only alarm people.
    expect(await page.getByText('Your last change was not saved').count()).toBe(0);
    await app.game.database.write(VIDEOS_JOB, jobs);
    await page.context().close();
  });
});
