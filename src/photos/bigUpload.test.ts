/*
 * Checks uploadBigFile from the chosen file to the returned link, with fetch and the session
 * module replaced. An upload makes two requests in a fixed order, first for permission and then to
 * the store, so the tests queue their answers in that order. A wrong size, a wrong type or a
 * missing token has to fail before the first request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MAX_UPLOAD_BYTES, uploadBigFile, uploadPathname } from './bigUpload';

/**
 * Vitest lifts vi.mock above the imports, so the object that its factory uses is lifted as well.
 */
const session = vi.hoisted(() => ({ token: 'ID' as string | null, isSecure: false }));
vi.mock('../core/session/idToken', () => ({
  idTokenOnDemand: async () => session.token,
  isTokenOutOfReach: async () => session.isSecure,
}));

const clip = (size = 3, type = 'video/mp4') =>
  new File([new Uint8Array(size)], 'Derby night (final).mp4', { type });
/**
 * A string goes out as it is, so a reply can also be something other than JSON.
 */
const answer = (status: number, body: unknown) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });

const server = vi.fn<typeof fetch>();
beforeEach(() => {
  Object.assign(session, { token: 'ID', isSecure: false });
  vi.stubGlobal('fetch', server.mockReset());
});
afterEach(() => vi.unstubAllGlobals());

test('asks for permission, sends the file to the store and returns its link', async () => {
  server
    .mockResolvedValueOnce(answer(200, { clientToken: 'once' }))
    .mockResolvedValueOnce(answer(200, { url: 'https://blobs.test/1.mp4' }));
  // Exactly 8 MB still passes, as just a larger size is refused.
  const file = clip(MAX_UPLOAD_BYTES);
  expect(await uploadBigFile(file)).toBe('https://blobs.test/1.mp4');
  const calls = server.mock.calls as [string, RequestInit][];
  const [[route, request], [store, sent]] = [calls[0]!, calls[1]!];
  // The space and both brackets each become an underscore, hence the two in a row before "final".
  expect([route, store]).toEqual(['/api/upload', '/blob/rivalry/Derby_night__final_.mp4']);
  expect(JSON.parse(String(request.body))).toEqual({
    type: 'blob.generate-client-token',
    payload: {
      pathname: 'rivalry/Derby_night__final_.mp4',
      clientPayload: '{"token":"ID","kind":"rivalry"}',
      multipart: false,
    },
  });
  expect(sent).toMatchObject({
    method: 'PUT',
    headers: { Authorization: 'Bearer once' },
    body: file,
  });
});

// The QuickTime clip skips the picture conversion because its type starts with video/, and then
// fails on the list of types.
test.each([
  ['too large', clip(12 * 1024 * 1024), /^That file is 12\.0 MB\. The limit is 8 MB: shorten/],
  ['of another type', clip(3, 'video/quicktime'), 'Use a GIF, PNG, WebP, JPEG, MP4 or WebM file.'],
  ['a picture of another type', new File(['BM'], 'old.bmp'), /^Use a GIF/],
])('a file that is %s never leaves the device', async (_, file, message) => {
  await expect(uploadBigFile(file, 'photo')).rejects.toThrow(message);
  expect(server).not.toHaveBeenCalled();
});

test.each([
  [false, /^Sign out and sign in again first/],
  // An expired token can't be renewed without a connection.
  [true, 'Could not reach the server.'],
])('without a token no request is sent (signed in securely: %s)', async (isSecure, message) => {
  Object.assign(session, { token: null, isSecure });
  await expect(uploadBigFile(clip())).rejects.toThrow(message);
  expect(server).not.toHaveBeenCalled();
});

// A 501 doesn't pass on the server's words, as just 400 to 499 do; a 200 without a clientToken
// also counts as missing storage.
test.each([
  ['storage is off', answer(501, { error: 'Uploads are off' }), /^File storage is not set up yet/],
  ['no server behind the page', answer(200, '<html>'), /^File storage is not set up yet/],
  ['the role is gone', answer(403, { error: 'You are not allowed to do this.' }), /^You are not/],
  ['the session is over', answer(401, { error: 'Sign in first.' }), 'Sign in first.'],
])('gives the real reason when %s', async (_, reply, message) => {
  server.mockResolvedValueOnce(reply);
  await expect(uploadBigFile(clip())).rejects.toThrow(message);
});

test('a lost connection isn’t mistaken for missing storage', async () => {
  server.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(uploadBigFile(clip())).rejects.toThrow('Could not reach the server.');
  // Permission is granted here, so the 500 comes from the store itself and isn't reported as
  // missing storage.
  server
    .mockResolvedValueOnce(answer(200, { clientToken: 'once' }))
    .mockResolvedValueOnce(answer(500, ''));
  await expect(uploadBigFile(clip())).rejects.toThrow('The server answered HTTP 500.');
});

test('a long name keeps its end', () => {
  // The name has 104 characters and its last 80 stay: 76 times x and the extension. The folder
  // isn't counted.
  expect(uploadPathname('photo', `${'x'.repeat(100)}.png`)).toBe(`photo/${'x'.repeat(76)}.png`);
  expect(uploadPathname('photo', '')).toBe('photo/file');
});
