import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { isRecord } from '../src/domain/isRecord';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** As any player gets there: from Settings. */
const openCheck = async (name: string, prepare?: (page: Page) => Promise<unknown>) => {
  const page = await app.open('/terms.html', { storageState: await app.deviceOf(name) });
  await prepare?.(page);
  await page.goto(`${app.game.origin}/#/settings`);
  await page.getByRole('button', { name: 'Run the system check' }).click();
  await page.getByRole('dialog', { name: 'System check' }).waitFor();
  return page;
};

/** The rows that aren't green, after a run. */
const run = async (page: Page): Promise<string[]> => {
  await page.getByRole('button', { name: /^Run (all checks|again)$/ }).click();
  await page.getByRole('status', { name: 'Result' }).waitFor();
  const rows = page.locator('li[id^=check-]:is([data-status=fail], [data-status=warn])');
  const found = await rows.evaluateAll(all =>
    all.map(row => `${row.id.slice('check-'.length)}: ${row.dataset.status}`),
  );
  return found.sort();
};

/** On this machine: no internet, a page in a browser, and cases that the season shows. */
const FOR_ALL = ['aiLib: fail', 'install: warn', 'videoApiKey: warn', 'videoFeeds: warn'];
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
