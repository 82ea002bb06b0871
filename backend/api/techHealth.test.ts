import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../testBackend';

let backend: TestBackend;
beforeAll(async () => {
  backend = await startTestBackend();
});
afterAll(() => backend.end());

test('tells the owner alone how full the plans are, and no more than the names of settings', async () => {
  process.env.MAIL_FROM = 'somebody@example.org';
  const { auth, read } = await backend.client('Ostrand');
  await read('cache_v2/live');
  const ask = (token?: string) =>
    fetch(`${backend.origin}/api/tech-health`, { headers: { Authorization: `Bearer ${token}` } });
  expect((await ask()).status).toBe(401);
  const text = await (await ask(await auth.currentUser?.getIdToken())).text();
  expect(text).not.toContain('somebody');
  const { keys, ...report } = JSON.parse(text);
  expect(report).toMatchObject({
    ok: true,
    firebase: { connected: true, connections: { now: 1, limit: 100 } },
    github: { connected: true },
    vercel: { connected: false },
  });
  const missing = keys.flatMap((key: { name: string; set: boolean }) => (key.set ? [] : key.name));
  expect(missing).toContain('RESEND_API_KEY');
  expect(missing).not.toContain('MAIL_FROM');
});

test('what is stored counts, and nothing else', async () => {
  const { auth } = await backend.client('Ostrand');
  const token = await auth.currentUser?.getIdToken();
  const stored = async (): Promise<number> => {
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await fetch(`${backend.origin}/api/tech-health`, { headers });
    return (await reply.json()).firebase.storage.used;
  };
  const before = await stored();
  await backend.database.write('server_private/ballast', 'ü'.repeat(50_000));
  expect((await stored()) - before).toBeCloseTo(100_000, -3);
});

test('calls are counted by endpoint, never by what somebody typed', async () => {
  await fetch(`${backend.origin}/api/my-secret-password`);
  await backend.counts.save();
  const calls = JSON.stringify(backend.database.read('server_private/calls'));
  expect(calls).toContain('/api/tech-health');
  expect(calls).not.toContain('secret');
});
