import type { Browser } from 'playwright-core';
import type { TestApp } from '../../../tests/support/app';
import { openPhone, type Visit } from './phone';

const NODE = 'cache_v2/fixtures/2021';
/** By then, all news of a change has arrived. */
const QUIET_MS = 1500;

/** Bytes that an open page receives for each of a few goals in one league. */
export const bytesOfGoals = async (
  { game }: TestApp,
  browser: Browser,
  visit: Visit,
  goals: number,
): Promise<number[]> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  let received = 0;
  const devTools = await phone.newCDPSession(page);
  devTools.on('Network.webSocketFrameReceived', ({ response }) => {
    received += response.payloadData.length;
  });
  await devTools.send('Network.enable');
  await page.goto(visit.address, { waitUntil: 'networkidle' });
  await page.locator(visit.until).first().waitFor();
  await page.waitForTimeout(QUIET_MS);
  const sizes: number[] = [];
  for (let goal = 1; goal <= goals; goal += 1) {
    received = 0;
    await game.database.writeAll({
      [`${NODE}/data/0/score/fullTime/home`]: goal,
      [`${NODE}/ts`]: game.clock() + goal,
    });
    await page.waitForTimeout(QUIET_MS);
    sizes.push(received);
  }
  await phone.close();
  return sizes;
};
