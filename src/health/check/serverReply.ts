import { isRecord } from '../../domain/base/isRecord';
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
 * What the sign-in server answers about this person, or null without a secure sign-in. Somebody who is signed in
 * but gets no answer has no connection: signing in again would only lock them out.
 */
export const askSignIn = async <T>(
  { name, secure }: CheckContext,
  ask: (session: Awaited<ReturnType<CheckContext['secure']>>) => Promise<T | null>,
): Promise<T | null> => {
  const session = await secure();
  const answer = await ask(session);
  if (answer === null && (await session.secureSessionName()) === name) {
    throw new Error('The sign-in server did not answer.');
  }
  return answer;
};

export const findToken = (ctx: CheckContext): Promise<string | null> =>
  askSignIn(ctx, session => session.getIdToken());
