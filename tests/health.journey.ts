import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';

const HOUR_MS = 3_600_000;

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

const openAsOwner = (route: string): Promise<Page> => app.openAs('Ostrand', route);

const reportFault = (user: string): Promise<Response> =>
  fetch(`${app.game.origin}/api/log-error`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ message: "reading 'score'", page: 'room', build: '1', user }),
  });

test('a fault on twelve phones: the morning page turns red, tells the owner once, and is calm again', async () => {
  const today = await openAsOwner('admin-today');
  const errors = today.getByRole('region', { name: 'App errors' });
  await errors.getByText('Watch').waitFor();

  for (let phone = 1; phone <= 12; phone += 1) await reportFault(`Player${phone}`);
  await app.advance(HOUR_MS);
  await today.getByRole('button', { name: 'Refresh' }).click();
  await errors.getByText('Fix now').waitFor();
  await today.getByRole('heading', { name: 'Needs you' }).waitFor();
  await today.getByRole('button', { name: /^Needs you now: .*App errors/ }).click();
  expect(await errors.evaluate(light => light === document.activeElement)).toBe(true);

  // One message, however long it stays red.
  await app.advance(HOUR_MS);
  const inbox = Object.values(app.game.database.read('app_data/users/Ostrand/inbox') ?? {});
  expect(inbox.filter(message => message.title === 'App errors')).toHaveLength(1);

  await errors.getByRole('link', { name: 'Open Error log' }).click();
  const fault = today.getByRole('listitem').filter({ hasText: "reading 'score'" });
  await fault.getByText('×12').waitFor();
  await fault.getByText('12 user(s)').waitFor();
  await today.getByRole('button', { name: 'Clear all' }).click();
  await today.getByText('No errors reported.').waitFor();

  await app.advance(HOUR_MS);
  await today.goto(`${app.game.origin}/#/admin-today`);
  await errors.getByText('OK').waitFor();
  await today.context().close();
});

test('without a line, the error log is not cleared; the next press clears it', async () => {
  await reportFault('Yara');
  const page = await openAsOwner('admin-errors');
  const clear = page.getByRole('button', { name: 'Clear all' });
  await clear.waitFor();
  await page.context().setOffline(true);
  await clear.click();
  await page.clock.fastForward(21_000);
  await page.getByText('Could not clear the log.').waitFor();
  await page.context().setOffline(false);
  await clear.click();
  // In steps: the page looks for the database again and again, with longer and longer pauses.
  const isEmpty = async (): Promise<boolean> => {
    await page.clock.fastForward(5000);
    return page.getByText('No errors reported.').isVisible();
  };
  await expect.poll(isEmpty, { interval: 1000, timeout: 60_000 }).toBe(true);
  await page.context().close();
});

test('a reported picture is decided on the spot', async () => {
  const page = await openAsOwner('admin-health');
  const reports = page.getByRole('region', { name: 'Photo reports' });
  await reports.getByRole('heading', { name: 'Photo reports (2)' }).waitFor();
  await reports.getByRole('button', { name: 'Keep' }).first().click();
  await reports.getByRole('heading', { name: 'Photo reports (1)' }).waitFor();
  await page.reload();
  await reports.getByRole('heading', { name: 'Photo reports (1)' }).waitFor();
  await page.context().close();
});

test('the cards about outside sources appear together, and none pushes another', async () => {
  const page = await openAsOwner('clubs');
  await page.getByRole('heading', { name: 'Clubs' }).waitFor();
  await page.evaluate(() => {
    const pushed: (string | null)[] = [];
    new PerformanceObserver(list => {
      const shifts = list.getEntries() as (PerformanceEntry & {
        sources: { node: Node | null }[];
      })[];
      for (const { node } of shifts.flatMap(({ sources }) => sources)) {
        if (node instanceof Element && node.closest('section.card')) pushed.push(node.textContent);
      }
    }).observe({ type: 'layout-shift' });
    Object.assign(window, { pushed });
    location.hash = '#/admin-api';
  });
  await page.getByRole('region', { name: 'ESPN and the server' }).waitFor();
  await page.waitForTimeout(500);
  expect(await page.evaluate('pushed')).toEqual([]);
  await page.context().close();
});
