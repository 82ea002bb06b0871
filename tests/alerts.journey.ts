import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { clubOfCode } from '../backend/football/clubs';
import { createTestPhones, type TestPhone } from '../backend/push/testPhones';
import type { PushPayload } from '../src/domain/alerts/pushPayload';
import { startApp, type TestApp } from './support/app';
import { takePhone, workerOf } from './support/phone';

const MINUTE = 60_000;

let app: TestApp;
const phones = createTestPhones(() => app.game.push.publicKey);
beforeAll(async () => {
  app = await startApp({ startAt: Date.now(), speed: 0, post: phones.post });
});
afterAll(() => app.end());

const openOnPhone = async (name: string, route: string, phone: TestPhone): Promise<Page> => {
  const page = await app.openAs(name);
  await takePhone(page.context(), phone);
  await page.goto(`${app.game.origin}/terms.html`);
  await page.goto(`${app.game.origin}/#/${route}`);
  return page;
};

const turnOn = async (page: Page): Promise<void> => {
  await page.getByRole('button', { name: 'Allow notifications' }).click();
  await page.getByText('All set. Trovalo can alert you.').waitFor();
};

const devicesOf = (name: string): string[] =>
  Object.keys(app.game.database.read(`app_data/push/${name}`) ?? {});

test('with the app closed, a button locks a pick, and a match grows one notification until it is muted', async () => {
  const phone = phones.add();
  const page = await openOnPhone('demo', 'keep-working', phone);
  await turnOn(page);
  const worker = await workerOf(page);
  await page.goto('about:blank');

  // `demo` follows the home side.
  const { clock, season, push, database } = app.game;
  const { id, kickOff } = season.fixtures.find(
    match => match.home === clubOfCode('AHL').id && match.kickOff > clock() + 60 * MINUTE,
  )!;
  const goTo = async (minutes: number): Promise<PushPayload[]> => {
    await app.advance(kickOff + minutes * MINUTE - clock());
    await push.settled();
    const news = phone.received.splice(0).map(({ payload }) => payload);
    return news.filter(({ tag }) => tag.includes(String(id)));
  };

  const offer = (await goTo(-45)).find(({ qp }) => qp)!;
  await worker.push(offer);
  expect(await worker.shown()).toHaveLength(2);
  await worker.tap(`qpd:${id}`, 'D');
  expect(await worker.shown()).toContainEqual({
    tag: `qpd:${id}`,
    title: '✅ Prediction locked',
    body: 'a draw. Good luck!',
  });
  const pick = database.read(`app_data/users/demo/predictions/${id}`);
  expect(pick).toMatchObject({ choice: 'D', confirmed: true });

  const updates: PushPayload[] = [];
  for (let minute = 1; updates.length < 3; minute += 5) {
    updates.push(...(await goTo(minute)).filter(({ group }) => group));
  }
  const [first, second, third] = updates as [PushPayload, PushPayload, PushPayload];
  await Promise.all([worker.push(first), worker.push(second)]);
  const match = async () => (await worker.shown()).find(({ tag }) => tag === `m:${id}`);
  expect((await match())?.body).toBe(`${second.line}\n${first.line}`);
  // The offer is no use to anybody once the match has begun.
  expect((await worker.shown()).map(({ tag }) => tag)).not.toContain(`qp:${id}`);
  await worker.tap(`m:${id}`, 'mute');
  await worker.push(third);

  await page.goto(`${app.game.origin}/#/notifications`);
  await page.getByText(third.line!.split('\n')[0]!).first().waitFor();
  expect(await match()).toBeUndefined();
});

test('a tap leads the open page to the right place without reloading it', async () => {
  const page = await openOnPhone('demo', 'history', phones.add());
  const worker = await workerOf(page);
  await page.evaluate(`window.isSamePage = true`);
  const message = { title: 'Hello', body: '', tag: 'msg:1', url: '/#/leaderboard' };
  await worker.push(message);
  expect(await worker.shown()).toHaveLength(1);
  // Nobody has really tapped, so the browser refuses to bring the page to the front.
  await worker.tap('msg:1');
  await page.getByRole('heading', { level: 1, name: 'Leaderboard' }).waitFor();
  expect(await page.evaluate(`window.isSamePage`)).toBe(true);
});

test('whoever signs out takes their alerts along, and the next person gets their own', async () => {
  const page = await openOnPhone('Lina', 'keep-working', phones.add());
  await turnOn(page);
  const worker = await workerOf(page);
  await worker.push({ title: 'For Lina', body: '', tag: 'msg:2', url: '/' });
  expect(await worker.shown()).toHaveLength(1);
  const devices = devicesOf('Lina');

  await page.goto(`${app.game.origin}/#/settings`);
  // Another tab that is still signing out holds this one up, until long after that tab's screen has gone.
  await page.evaluate(`void navigator.locks.request('trovalo-session',
    () => new Promise(done => { setTimeout(done, 300) }))`);
  await page.locator('#page').getByRole('button', { name: 'Sign out' }).click();
  await expect.poll(() => devicesOf('Lina')).toEqual([]);
  await expect.poll(worker.shown).toEqual([]);

  await app.signIn(page, 'Omar');
  await expect.poll(() => devicesOf('Omar')).toEqual(devices);
  expect(await page.evaluate(`caches.match('/inbox').then(Boolean)`)).toBe(false);

  // The same goes when a sign-in is ended from elsewhere.
  await app.game.accounts.setPassword('Omar', 'a-new-password');
  await page.getByText('You were signed out because').waitFor();
  await expect.poll(() => page.evaluate(`localStorage['test-subscription']`)).toBeUndefined();
});

/** The Android app around the pages, on a phone that blocks notifications and saves battery. */
const ANDROID = `
  const phone = window.phone = { receive: 'denied', ignoring: false, token: 'token-of-this-phone-1',
    ...JSON.parse(localStorage.phone ?? '{}') };
  const change = news => { localStorage.phone = JSON.stringify(Object.assign(phone, news)) };
  const listeners = {};
  const permission = async () => ({ receive: phone.receive });
  const nothing = async () => {};
  window.Capacitor = { isNativePlatform: () => true, Plugins: {
    App: { getInfo: async () => ({ build: '999999999' }), addListener: async () => ({ remove() {} }), getLaunchUrl: nothing },
    PushNotifications: {
      checkPermissions: permission, requestPermissions: permission, createChannel: nothing, unregister: nothing,
      addListener: async (event, on) => { listeners[event] = on; return { remove() {} } },
      register: async () => listeners.registration({ value: phone.token }),
    },
    NativeTools: {
      qpButtons: async () => ({ ok: true }),
      openNotificationSettings: async () => change({ receive: 'granted' }),
      batteryStatus: async () => ({ ignoring: phone.ignoring }),
      requestIgnoreBattery: async () => change({ ignoring: true }),
    },
  } };`;

test('in the Android app, the checklist ticks itself off, and a new token replaces the old one', async () => {
  const page = await app.openAs('Nour');
  await page.context().addInitScript(ANDROID);
  await page.goto(`${app.game.origin}/terms.html`);
  await page.goto(`${app.game.origin}/#/keep-working`);
  await page.getByText('2 things to fix').waitFor();
  await page.getByRole('button', { name: 'Open notification settings' }).click();
  await page.evaluate(`dispatchEvent(new Event('focus'))`);
  await page.getByText('1 thing to fix').waitFor();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await page.getByText('All set. Trovalo can alert you.').waitFor();

  const [old] = devicesOf('Nour');
  await page.evaluate(
    `localStorage.phone = JSON.stringify({ ...phone, token: 'token-of-this-phone-2' })`,
  );
  await page.reload();
  await expect.poll(() => devicesOf('Nour')).not.toContain(old);
  expect(devicesOf('Nour')).toHaveLength(1);
});
