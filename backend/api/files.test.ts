import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../testBackend';

const PNG = Buffer.from('89504e470d0a1a0a0000', 'hex');

let backend: TestBackend;
beforeAll(async () => {
  backend = await startTestBackend();
});
afterAll(() => backend.end());

const idToken = async (name: string): Promise<string> =>
  (await backend.client(name)).auth.currentUser!.getIdToken();

const askToUpload = (token: string, kind: string) =>
  backend.post('/api/upload', {
    type: 'blob.generate-client-token',
    payload: { pathname: 'photo/x.png', clientPayload: JSON.stringify({ token, kind }) },
  });
const upload = (clientToken: string, bytes: Uint8Array, path = 'photo/x.png') =>
  fetch(`${backend.origin}/blob/${path}`, {
    method: 'PUT',
    headers: { Authorization: `Bearer ${clientToken}` },
    body: new Uint8Array(bytes),
  });

test('an editor uploads one file for each leave, and everybody can see it', async () => {
  await backend.database.write('app_data/photoeditors', { Lina: 'Lina' });
  const token = await idToken('Lina');
  expect((await askToUpload('none', 'photo')).status).toBe(401);
  expect((await askToUpload(token, 'rivalry')).status).toBe(403);

  const leave = async () =>
    ((await (await askToUpload(token, 'photo')).json()) as { clientToken: string }).clientToken;
  const clientToken = await leave();
  const { url } = (await (await upload(clientToken, PNG, 'photo%2f..%2fup.svg')).json()) as {
    url: string;
  };
  const stored = await fetch(url, { headers: { Range: 'bytes=1-3' } });
  expect([stored.status, stored.headers.get('Content-Type'), await stored.text()]).toEqual([
    206,
    'image/png',
    'PNG',
  ]);
  expect((await upload(clientToken, PNG)).status).toBe(401);
  expect((await upload(await leave(), Buffer.from('<svg onload="x()">'))).status).toBe(400);
  expect((await upload(await leave(), Buffer.alloc(8 * 1024 * 1024 + 1))).status).toBe(413);
  expect((await fetch(`${backend.origin}/blob/%2e%2e%2fsigning.key`)).status).toBe(404);
});

test('the manifest and the icons wear the brand', async () => {
  const icon = (query: string) => fetch(`${backend.origin}/api/brand-icon?${query}`);
  const builtIn = await icon('k=i192');
  expect(builtIn.headers.get('Content-Type')).toBe('image/png');
  await backend.database.write(
    'app_data/brandicons/i192',
    `data:image/png;base64,${PNG.toString('base64')}`,
  );
  expect(Buffer.from(await (await icon('k=i192&v=5')).arrayBuffer())).toEqual(PNG);
  expect((await icon('k=../secret')).status).toBe(400);

  const answer = await fetch(
    `${backend.origin}/api/manifest?n=${encodeURIComponent('<b>Kick</b>off')}&v=5`,
  );
  expect(await answer.json()).toMatchObject({
    name: 'Kickoff',
    display: 'standalone',
    icons: [
      { src: '/api/brand-icon?k=i192&v=5', sizes: '192x192', purpose: 'any' },
      { sizes: '512x512', purpose: 'any' },
      { sizes: '512x512', purpose: 'maskable' },
    ],
    share_target: { action: '/share-target', method: 'POST' },
  });
});

test('nobody keeps the server busy with a name of thousands of brackets: only its beginning counts', async () => {
  const answer = await fetch(`${backend.origin}/api/manifest?n=${'%3C'.repeat(4000)}%3EKick`);
  expect(await answer.json()).not.toMatchObject({ name: 'Kick' });
});

test('a file is never kept for whoever asks again: a few hundred would fill the memory', async () => {
  const ask = async () => {
    const headers = { 'Idempotency-Key': 'the same' };
    return (await fetch(`${backend.origin}/api/brand-icon?k=i96`, { headers })).arrayBuffer();
  };
  const builtIn = await ask();
  await backend.database.write(
    'app_data/brandicons/i96',
    `data:image/png;base64,${PNG.toString('base64')}`,
  );
  expect((await ask()).byteLength).not.toBe(builtIn.byteLength);
});
