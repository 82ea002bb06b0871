/*
 * Times the System check in a browser on a slowed line, once as a player and once as the owner,
 * each with a goal of its own. The lab provides the app, the browser and a signed-in device for
 * each name.
 */
import type { Figures } from '../figures';
import { inLab } from './page/lab';
import { openPhone } from './page/phone';

/** How long each answer takes. */
const LINE = { delayMs: 300, kbitPerS: 8000 };
/**
 * Label, account and the most milliseconds the run may take.
 */
const PEOPLE = [
  ['a player', 'demo', 5000],
  ['the owner', 'Ostrand', 15_000],
] as const;

/** How long a run of the System check takes on a phone. */
export default async function check(): Promise<Figures> {
  return inLab(['demo', 'Ostrand'], async ({ app, browser, devices, openLine }) => {
    const figures: Figures = {};
    // One after the other, each with a new line and phone, so that the runs don't compete.
    for (const [who, name, most] of PEOPLE) {
      const line = await openLine(LINE);
      const phone = await openPhone(browser, { storageState: devices[name], line });
      const page = await phone.newPage();
      await page.goto(`${app.game.origin}/#/settings`);
      await page.getByRole('button', { name: 'Run the system check' }).click();
      await page.getByRole('button', { name: 'Run all checks' }).click();
      const start = performance.now();
      await page.getByRole('status', { name: 'Result' }).waitFor({ timeout: 180_000 });
      figures[`${who}'s System check at 300 ms, ms`] = { is: performance.now() - start, most };
      await phone.close();
    }
    return figures;
  });
}
