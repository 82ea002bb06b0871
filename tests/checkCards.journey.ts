import { afterAll, beforeAll, expect, test } from 'vitest';
import { startApp, type TestApp } from './support/app';

let app: TestApp;
beforeAll(async () => {
  app = await startApp();
});
afterAll(() => app.end());

test('the System check sees a title that is cut and a scene that never ends, and clears up after both', async () => {
  const page = await app.open('admin-check', { storageState: await app.deviceOf('Ostrand') });
  await page.getByRole('button', { name: 'Run all checks' }).waitFor();
  await page.addStyleTag({ content: '.rv-name { font-size: 4rem !important }' });
  await page.evaluate(`addEventListener('wheel', event => event.stopImmediatePropagation(), true)`);
  await page.getByRole('button', { name: 'Run all checks' }).click();
  await page.getByRole('button', { name: 'Run again' }).waitFor();

  const rows = page.locator('[data-status="fail"]');
  await expect(rows.getByText('still cut at 200px and 150px wide').count()).resolves.toBe(1);
  await expect(rows.getByText('ended stuck, layers left 1').count()).resolves.toBe(1);
  expect(await page.locator('.shx, body > article').count()).toBe(0);
  await page.context().close();
});
