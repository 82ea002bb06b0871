import { afterAll, beforeAll, expect, test } from 'vitest';
import { whatsNewKey } from '../src/domain/app/audience';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { stopClock } from './support/stopClock';

const MINUTE = 60_000;

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** What the page is told when the person puts the phone away, and takes it out again. */
const turnScreen = (state: 'off' | 'on'): string => `
  Object.defineProperty(document, 'hidden', { configurable: true, value: ${state === 'off'} });
  document.dispatchEvent(new Event('visibilitychange'))`;

test('results come after the news, wait while somebody is busy, and come again after an absence', async () => {
  const page = await app.openAs('demo');
  await page.evaluate(`localStorage.removeItem('zq_results_popup');
    localStorage.setItem('${whatsNewKey('demo')}', '151')`);
  await page.reload();
  const results = page.getByRole('dialog').filter({ hasText: 'So far: ' });
  const gotIt = page.getByRole('button', { name: 'Got it' });
  await page.getByRole('dialog', { name: "What's new" }).waitFor();
  expect(await results.count()).toBe(0);
  await gotIt.click();
  await results.waitFor();
  // The pop-up lists no more than twelve; the others are left for later.
  await results.getByText(/^\+ \d more settled results/).waitFor();
  await gotIt.click();
  await results.waitFor({ state: 'detached' });

  await page.evaluate(turnScreen('off'));
  await app.advance(11 * MINUTE);
  // However busy the machine is, the person begins at once, and goes on without a pause.
  await stopClock(page);
  await page.evaluate(turnScreen('on'));
  // People who are scrolling are not interrupted.
  for (let times = 0; times < 10; times += 1) {
    await page.mouse.wheel(0, 60);
    await page.clock.runFor(300);
  }
  expect(await results.count()).toBe(0);
  await page.clock.resume();
  await results.waitFor();
});
