import type { Page } from 'playwright-core';
import { type Device, enterForm } from '../../tests/support/app';
import type { Figures } from '../figures';
import { inLab, type Lab } from './page/lab';
import { openPhone, slowDown, type Visit } from './page/phone';

const KB = 1024;
/** Of a lock on the way home from the stadium. */
const MOST_MS = 2500;
const STADIUM = { delayMs: 400, kbitPerS: 400 };
const TUNNEL = { delayMs: 2000, kbitPerS: 400 };
/** The least time that it takes to type a name and a password on a phone. */
const TYPING_MS = 8000;
/** By then, everything that a visit brings by itself is there. */
const VISIT_MS = 30_000;
const DAY_MS = 24 * 3_600_000;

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

/** Milliseconds from the tap on "Sign in" until home is there. */
const timeSignIn = async (lab: Lab, typingMs: number): Promise<number> => {
  const address = `${lab.app.game.origin}/`;
  const form = await openOn(lab, TUNNEL, { address, until: 'form input' });
  const { name, password } = lab.app.game.people.find(person => person.name === 'Yusuf')!;
  await form.waitForTimeout(typingMs);
  const start = performance.now();
  await enterForm(form, name, password);
  const ms = performance.now() - start;
  await form.context().close();
  return ms;
};

/** What the database's line brings while somebody looks at home, and what is left on the phone then. */
const visitHome = async (
  { app, openLine }: Lab,
  storageState: Device,
): Promise<{ bytes: number; device: Device }> => {
  const line = await openLine();
  const page = await app.open('', { storageState, proxy: line.proxy });
  await page.waitForTimeout(VISIT_MS);
  const device = await page.context().storageState({ indexedDB: true });
  await page.context().close();
  return { bytes: line.socketBytes(), device };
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

    const signInAtOnce = await timeSignIn(lab, 0);
    const signIn = await timeSignIn(lab, TYPING_MS);

    const first = await visitHome(lab, await lab.app.deviceOf('demo'));
    await lab.app.game.advance(DAY_MS);
    const daily = await visitHome(lab, first.device);

    return {
      'a lock at 400 ms and 400 kbit/s, at once, ms': { is: early, most: MOST_MS },
      'a lock on that line, later, ms': { is: later, most: MOST_MS },
      '"No connection" on that line, ms': { is: silent, most: 0 },
      'a lock at 2,000 ms, at once, ms': inTunnel,
      'a sign-in at 2,000 ms, the moment the form stands, ms': signInAtOnce,
      'a sign-in on that line, name and password typed, ms': signIn,
      "a first visit brings by the database's line, KB": first.bytes / KB,
      'a visit on the next day brings, KB': { is: daily.bytes / KB, most: 250 },
    };
  });
}
