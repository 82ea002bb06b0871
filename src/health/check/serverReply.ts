import { isRecord } from '../../domain/isRecord';
import type { CheckContext } from './check';

/** The reply's JSON record; null for anything else. */
export const readReply = async (reply: Response): Promise<Record<string, unknown> | null> => {
  const body: unknown = await reply.json().catch(() => null);
  return isRecord(body) ? body : null;
};

export const postJson = (body: unknown, token?: string): RequestInit => ({
  method: 'POST',
  headers: {
    'Content-Type': 'application/json',
    ...(token ? { Authorization: `Bearer ${token}` } : {}),
  },
  body: JSON.stringify(body),
});

/**
 * The person's ID token, or null without a secure sign-in. Who is signed in and gets none just now has no
 * connection: to sign in again would only lock them out.
 */
export const findToken = async ({ name, secure }: CheckContext): Promise<string | null> => {
  const session = await secure();
  const token = await session.getIdToken();
  if (!token && (await session.secureSessionName()) === name) {
    throw new Error('The sign-in server did not answer.');
  }
  return token;
};
