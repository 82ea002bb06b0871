import type { Page } from 'playwright-core';
import { enterForm } from '../../tests/support/app';
import type { Figures } from '../figures';
import { inLab, type Lab } from './page/lab';
import { openPhone, slowDown, type Visit } from './page/phone';

const KB = 1024;
/** Of a lock on the way home from the stadium. */
const MOST_MS = 2500;
const STADIUM = { delayMs: 400, kbitPerS: 400 };
const TUNNEL = { delayMs: 2000, kbitPerS: 400 };
/** By then, everything that a visit brings by itself is there. */
const VISIT_MS = 30_000;

const PICK = '.mcard:not(.sealed) .pick:enabled';

/** Adds up how long the page says that there is no line. */
const NOTE_WORDS = `window.silentMs_ = 0;
  let last_ = performance.now();
  setInterval(() => {
    const now = performance.now();
    if (document.body?.textContent.includes('No connection')) silentMs_ += now - last_;
    last_ = now;
  }, 100);`;

const openOn = async (
  { browser, openLine }: Lab,
  speed: typeof STADIUM,
  visit: Omit<Visit, 'line'>,
): Promise<Page> => {
  const phone = await openPhone(browser, { ...visit, line: await openLine(speed) });
  const page = await phone.newPage();
  await slowDown(page);
  await page.addInitScript(NOTE_WORDS);
  await page.goto(visit.address, { waitUntil: 'commit' });
  await page.locator(visit.until).first().waitFor({ timeout: 120_000 });
  return page;
};

/** Milliseconds from the tap on the lock until the card says that it is locked. */
const timeLock = async (page: Page): Promise<number> => {
  const card = page.locator('.mcard', { has: page.locator('.pick:enabled') }).first();
  const name = await card.getAttribute('aria-label');
  const same = page.getByRole('article', { name: name!, exact: true });
  await same.locator('.pick:enabled').first().click();
  await same.locator('.lock-btn').click();
  const start = performance.now();
  await same.getByText('Locked in').waitFor({ timeout: 60_000 });
  return performance.now() - start;
};

/** What people wait for on slow lines. */
export default async function line(): Promise<Figures> {
  return inLab(['demo'], async lab => {
    const { origin } = lab.app.game;
    const predict = {
      address: `${origin}/#/predict`,
      until: PICK,
      storageState: lab.devices.demo,
    };

    const stadium = await openOn(lab, STADIUM, predict);
    const early = await timeLock(stadium);
    await stadium.waitForTimeout(8000);
    const later = await timeLock(stadium);
    const silent = Number(await stadium.evaluate('silentMs_'));
    await stadium.context().close();

    const tunnel = await openOn(lab, TUNNEL, predict);
    const inTunnel = await timeLock(tunnel);
    await tunnel.context().close();

    const form = await openOn(lab, TUNNEL, { address: `${origin}/`, until: 'form input' });
    const { name, password } = lab.app.game.people.find(person => person.name === 'Yusuf')!;
    const start = performance.now();
    await enterForm(form, name, password);
    const signIn = performance.now() - start;
    await form.context().close();

    const phone = await openPhone(lab.browser, { storageState: lab.devices.demo });
    const page = await phone.newPage();
    let bytes = 0;
    page.on('websocket', socket =>
      socket.on('framereceived', ({ payload }) => {
        bytes += payload.length;
      }),
    );
    await page.goto(`${origin}/`);
    await page.waitForTimeout(VISIT_MS);
    await phone.close();

    return {
      'a lock at 400 ms and 400 kbit/s, at once, ms': { is: early, most: MOST_MS },
      'a lock on that line, later, ms': { is: later, most: MOST_MS },
      '"No connection" on that line, ms': { is: silent, most: 0 },
      'a lock at 2,000 ms, at once, ms': inTunnel,
      'a sign-in at 2,000 ms, ms': signIn,
      "a daily visit brings by the database's line, KB": { is: bytes / KB, most: 250 },
    };
  });
}
