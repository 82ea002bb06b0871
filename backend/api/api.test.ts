import { createHash } from 'node:crypto';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../testBackend';

let backend: TestBackend;
let folder: string;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-page-'));
  await mkdir(join(folder, 'dist/assets'), { recursive: true });
  const files = {
    'secret.txt': 'secret',
    'dist/index.html': '<!doctype html><script>theme()</script>'.padEnd(3000),
    'dist/version.json': '{"id":"7"}',
    'dist/sw.js': '',
    'dist/clip.mp4': '0123456789',
    'dist/assets/app-1a2b.js': 'x'.repeat(3000),
  };
  for (const [name, text] of Object.entries(files)) await writeFile(join(folder, name), text);
  backend = await startTestBackend({
    pageFolder: join(folder, 'dist'),
    pictures: ({ url }) =>
      /\/(embed|news)\//.test(url)
        ? new Response('<p>', { headers: { 'Content-Type': 'text/html' } })
        : null,
  });
});
afterAll(async () => {
  await backend.end();
  await rm(folder, { recursive: true });
});

test.each([
  ['/', 200, 'no-cache', 'text/html; charset=utf-8'],
  ['/sw.js', 200, 'no-cache', 'text/javascript; charset=utf-8'],
  ['/version.json', 200, 'no-store', 'application/json'],
  ['/assets/app-1a2b.js', 200, 'public, max-age=31536000, immutable', expect.anything()],
  ['/clip.mp4', 200, expect.stringContaining('max-age=3600'), 'video/mp4'],
  ['/missing.js', 404, null, expect.anything()],
  ['/..%2fsecret.txt', 404, null, expect.anything()],
  ['/api/missing', 404, null, 'application/json'],
])('%s: %i', async (path, status, cacheControl, type) => {
  const { status: found, headers } = await fetch(backend.origin + path);
  expect([found, headers.get('Cache-Control'), headers.get('Content-Type')]).toEqual([
    status,
    cacheControl,
    type,
  ]);
});

test('a page that was built for a hosted database is not handed out, and nobody is called to it', async () => {
  const version = join(folder, 'dist/version.json');
  await writeFile(version, '{"id":"8","database":"https://hosted.example"}');
  const answer = await fetch(backend.origin);
  expect([answer.status, await answer.text()]).toEqual([503, expect.stringContaining('npm start')]);
  expect(await (await fetch(`${backend.origin}/version.json`)).json()).toEqual({});
  await writeFile(version, '{"id":"9"}');
  expect((await fetch(backend.origin)).status).toBe(200);
  expect(await (await fetch(`${backend.origin}/version.json`)).json()).toEqual({ id: '9' });
});

test('pages run their own scripts alone, and nobody frames them but what plays for others', async () => {
  const policyOf = async (path: string): Promise<string> =>
    (await fetch(backend.origin + path)).headers.get('Content-Security-Policy') ?? '';
  const hash = createHash('sha256').update('theme()').digest('base64');
  const app = await policyOf('/');
  expect(app).toContain(`'sha256-${hash}'`);
  expect(app).toContain("frame-ancestors 'none'");
  expect(/script-src [^;]*/.exec(app)?.[0]).not.toContain('unsafe-inline');
  expect(await policyOf('/embed/abc')).toBe("frame-ancestors 'self'");
  expect(await policyOf('/news/1')).toBe("frame-ancestors 'none'");
});

test('a request that breaks off is no fault of the server’s', async () => {
  const { total, e5 } = backend.counts.calls();
  const sent = request(`${backend.origin}/api/lock`, { method: 'POST' });
  sent.on('error', () => {}).write('{"picks":', () => sent.destroy());
  await expect.poll(() => backend.counts.calls().total).toBe(total + 1);
  expect(backend.counts.calls().e5).toBe(e5);
});

test('a request that has nothing to say needs no body', async () => {
  const answer = await fetch(`${backend.origin}/api/board`, { method: 'POST' });
  expect(await answer.json()).toMatchObject({ ok: true });
});

const UNREADABLE = { toString: 1 };

test.each([
  ['/api/lock', { picks: [{ matchId: 1, leagueId: '__proto__', choice: 'W' }] }, 200],
  ['/api/domino', { action: 'join', code: UNREADABLE }, 200],
  ['/api/domino', { action: 'cmd', roomId: UNREADABLE }, 200],
  ['/api/admin-password', { username: UNREADABLE }, 404],
  ['/api/send-push', { kind: 'custom', title: 'A', url: '/', id: UNREADABLE }, 400],
])('%s is no server error with %j', async (path, body, status) => {
  const { auth, close } = await backend.client('Ostrand');
  const Authorization = `Bearer ${await auth.currentUser!.getIdToken()}`;
  expect((await backend.post(path, body, { Authorization })).status).toBe(status);
  await close();
});

test('files are packed, answered in parts, and not sent twice', async () => {
  const script = await fetch(`${backend.origin}/assets/app-1a2b.js`);
  expect(script.headers.get('Content-Encoding')).toBe('gzip');
  expect(await script.text()).toBe('x'.repeat(3000));

  const again = await fetch(`${backend.origin}/`, {
    headers: { 'If-None-Match': (await fetch(`${backend.origin}/`)).headers.get('ETag')! },
  });
  expect(again.status).toBe(304);

  const part = await fetch(`${backend.origin}/clip.mp4`, { headers: { Range: 'bytes=2-4' } });
  expect([part.status, await part.text()]).toEqual([206, '234']);
});

test('reports are cleaned, stamped, limited, and only the newest are kept', async () => {
  const old = Array.from({ length: 500 }, (_, place) => [`0000${1000 + place}`, { ts: place }]);
  await backend.database.write('errorlog', Object.fromEntries(old));
  const answers: number[] = [];
  for (let count = 0; count < 31; count++) {
    const report = { message: `a\n${'b'.repeat(400)}`, page: '#/x', ts: 1, evil: true };
    answers.push((await backend.post('/api/log-error', report)).status);
  }
  expect(answers).toEqual([...Array(30).fill(200), 429]);
  const log = Object.values(backend.database.read('errorlog') as Record<string, object>);
  expect(log).toHaveLength(500);
  expect(log[0]).toEqual({ ts: 30 });
  const last = log.at(-1) as Record<string, unknown>;
  expect(last.message).toBe(`a ${'b'.repeat(298)}`);
  expect(last.fp).toMatch(/^[0-9a-z]+$/);
  expect(last.ts).toBeGreaterThan(1);
  expect(last).not.toHaveProperty('evil');
});

test('one line drowns nobody else’s reports, whatever addresses it has', async () => {
  let now = Date.now();
  const far = await startTestBackend({ publicOrigin: 'https://example.org', clock: () => now });
  const report = async (address: string, message: string): Promise<number> => {
    const headers = { 'Content-Type': 'application/json', 'X-Forwarded-For': address };
    const body = JSON.stringify({ message });
    const url = `http://localhost:${far.port}/api/log-error`;
    return (await fetch(url, { method: 'POST', headers, body })).status;
  };
  await report('192.0.2.1', 'a real one');
  const answers: number[] = [];
  for (let count = 0; count < 520; count++) {
    answers.push(await report(`2001:db8:1:2::${count.toString(16)}`, 'noise'));
    now += 1990;
  }
  expect(answers).toContain(429);
  const log = Object.values(far.database.read('errorlog') as Record<string, { message: string }>);
  expect(log).toHaveLength(500);
  expect(log[0]?.message).toBe('a real one');
  await far.end();
});
