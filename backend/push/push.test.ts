import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { toList } from '../../src/domain/base/toList';
import type { InboxEntry } from '../../src/domain/people/user';
import { startTestBackend, type TestBackend } from '../testBackend';
import type { LogLine } from './log';
import { isPublicAddress, postToPhone } from './post';
import { createTestPhones } from './testPhones';

const MESSAGE = { title: 'Hello', body: 'A word from the team', tag: 'msg:1', url: '/#/home' };

/** No number and no text can be made of it. */
const UNREADABLE = { toString: 1 };

let backend: TestBackend;
const phones = createTestPhones(() => backend.push.publicKey);

beforeAll(async () => {
  backend = await startTestBackend({ post: phones.post });
  for (const name of ['Anna', 'Ben', 'Cleo']) await backend.accounts.ensure(name);
});
beforeEach(() => backend.database.write('app_data/push', null));
afterAll(() => backend.end());

const inbox = (name: string): InboxEntry[] =>
  toList(backend.database.read(`app_data/users/${name}/inbox`));
const log = (): LogLine[] => toList(backend.database.read('cache_v2/meta/pushlog/lines'));

test('whatever people store as their phone, everybody else gets the message', async () => {
  const phone = phones.add();
  const gone = phones.add();
  gone.status = 410;
  const { endpoint } = phone.record;
  await backend.database.write('app_data/push', {
    Anna: {
      'broken-1': 'nonsense',
      'broken-2': { endpoint, keys: { p256dh: 'short', auth: 'x' }, ts: 9 },
      'broken-3': { endpoint: 5, ts: UNREADABLE, ua: UNREADABLE },
      'android-1': { endpoint: 'fcm://android/1', fcm: 'T'.repeat(20), platform: 'android', ts: 3 },
      'gone-001': gone.record,
    },
    Ben: { 'phone-01': phone.record },
    Nobody: { 'phone-01': phone.record },
  });
  expect(await backend.push.notify(['Anna', 'Ben', 'Cleo', 'Nobody'], MESSAGE)).toEqual({
    people: 2,
    sent: 1,
    failed: 5,
    removed: 1,
  });
  expect(phone.received).toMatchObject([{ payload: MESSAGE, ttl: 86_400 }]);
  expect(backend.database.keys('app_data/push/Anna')).not.toContain('gone-001');
  for (const name of ['Anna', 'Ben', 'Cleo']) expect(inbox(name)).toMatchObject([MESSAGE]);
  expect(backend.database.keys('app_data/users')).not.toContain('Nobody');
  expect(log().map(({ who, why }) => `${who}: ${why}`)).toEqual(
    expect.arrayContaining(['Ben: SENT', 'Anna: FAILED HTTP 410', 'Cleo: no phone with alerts on']),
  );
});

test('ten phones a person, the newest; none during a pause; links into an account never in the inbox', async () => {
  const all = Array.from({ length: 12 }, (_, place) => phones.add(place));
  const devices = all.map(({ record }, place) => [`device-${place}`, record]);
  await backend.database.write('app_data/push/Cleo', Object.fromEntries(devices));
  const notice = { ...MESSAGE, tag: 'pwreset', url: `/?reset=${'a'.repeat(64)}` };
  expect(await backend.push.notify(['Cleo'], notice)).toMatchObject({ people: 1, sent: 10 });
  expect(all.map(({ received }) => received.length)).toEqual([0, 0, ...Array(10).fill(1)]);
  expect(inbox('Cleo').map(({ tag }) => tag)).not.toContain('pwreset');

  const pausedUntil = backend.clock() + 60_000;
  await backend.database.write('app_data/users/Cleo/notifPrefs/pausedUntil', pausedUntil);
  const late = { ...MESSAGE, tag: 'msg:2' };
  expect(await backend.push.notify(['Cleo'], late)).toMatchObject({ people: 0, sent: 0 });
  expect(inbox('Cleo').map(({ tag }) => tag)).toContain('msg:2');
});

test('the inbox holds the newest sixty, and each tag once', async () => {
  for (let place = 0; place < 62; place++) {
    await backend.push.notify(['Ben'], { ...MESSAGE, tag: `msg:n/${place}` });
  }
  await backend.push.notify(['Ben'], { ...MESSAGE, tag: 'msg:n/61', body: 'Again' });
  expect(inbox('Ben')).toHaveLength(60);
  expect(inbox('Ben').filter(({ tag }) => tag === 'msg:n/61')).toMatchObject([{ body: 'Again' }]);
});

test.each([
  'http://push.example/',
  'https://push.example:8443/',
  'https://127.0.0.1/',
  'https://0x7f.1/',
  'https://2130706433/',
  'https://[::1]/',
  'https://localhost/',
  'https://me:secret@push.example/',
  'nonsense',
])('no errands to %s', async endpoint => {
  const request = { endpoint, headers: {}, body: Buffer.from('x') };
  await expect(postToPhone(request, new AbortController().signal)).rejects.toThrow(/its address/);
});

test.each([
  ['142.250.1.1', true],
  ['2a00:1450:4001::5e', true],
  ['10.0.0.1', false],
  ['100.64.0.1', false],
  ['169.254.169.254', false],
  ['172.31.255.255', false],
  ['192.168.1.1', false],
  ['::ffff:192.168.1.1', false],
  ['64:ff9b::a00:1', false],
  ['2002:a00:1::', false],
  ['fd00::1', false],
  ['fe80::1', false],
])('%s is public: %s', (address, isPublic) => {
  expect(isPublicAddress(address)).toBe(isPublic);
});
