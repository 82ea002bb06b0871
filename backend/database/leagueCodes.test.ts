import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend, type TestClient } from '../testBackend';

let backend: TestBackend;
let now = Date.now();

beforeAll(async () => {
  backend = await startTestBackend({ clock: () => now });
});
afterAll(() => backend.end());

const place = (code: string): string => `app_data/friendleagues/${code}`;
const ask = (client: TestClient, code: string) => client.read(place(code));
const join = (client: TestClient, name: string, code: string) =>
  client.write(`${place(code)}/members/${name}`, now);

test('nobody finds a friends’ league by trying codes', async () => {
  const league = (name: string) => ({ name, owner: 'Ostrand', members: { [name]: 1 } });
  await backend.database.writeAll({
    [place('AAAAAA')]: league('Tess'),
    [place('BBBBBB')]: league('Ben'),
  });
  const [tess, ben] = await Promise.all([backend.client('Tess'), backend.client('Ben')]);

  const wrong = [...'23456789C'].map(end => `AAAAA${end}`);
  expect(await Promise.all(wrong.map(code => ask(tess, code)))).toEqual(wrong.map(() => null));
  expect(await ask(tess, 'BBBBBB')).toMatchObject({ name: 'Ben' });
  // The tenth.
  await expect(join(tess, 'Tess', 'AAAAAD')).rejects.toThrow('PERMISSION_DENIED');
  await expect(ask(tess, 'BBBBBB')).rejects.toThrow('Too many tries. Wait a minute');
  await expect(join(tess, 'Tess', 'BBBBBB')).rejects.toThrow('TOO_MANY_TRIES');

  // A league of one's own is no guess, and others don't wait.
  expect(await ask(tess, 'AAAAAA')).toMatchObject({ name: 'Tess' });
  expect(await ask(ben, 'AAAAAA')).toMatchObject({ name: 'Tess' });
  now += 61_000;
  expect(await ask(tess, 'BBBBBB')).toMatchObject({ name: 'Ben' });
});
