import { expect, test, vi } from 'vitest';
import { askServer, failureOf, SIGN_IN_SECURELY } from './server';

const session = vi.hoisted(() => ({ isSecure: false }));
vi.mock('./secureSession', () => ({
  getIdToken: async () => null,
  isSecure: async () => session.isSecure,
}));

test.each([
  [false, SIGN_IN_SECURELY],
  // In a tunnel, an expired token can't be renewed, and signing in again wouldn't help.
  [true, 'Could not reach the server.'],
])('without a token (signed in securely: %s): %s', async (isSecure, words) => {
  Object.assign(session, { isSecure });
  expect(failureOf(await askServer('/api/send-push', { body: {} }))).toBe(words);
});
