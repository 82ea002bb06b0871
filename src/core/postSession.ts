import { isRecord } from '../domain/isRecord';

export type Request = (url: string, init: RequestInit) => Promise<Response>;

export interface SessionAnswer {
  status: number;
  ok: boolean;
  /** Null when the answer could not be read. */
  body: { token?: string; error?: string; code?: string } | null;
}

const text = (value: unknown): string | undefined =>
  typeof value === 'string' && value ? value : undefined;

/** Asks the app's server for a sign-in token. Rejects when no answer comes at all. */
export const postSession = async (
  body: unknown,
  request: Request = (url, init) => fetch(url, init),
): Promise<SessionAnswer> => {
  const reply = await request('/api/session', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  const answer: unknown = await reply.json().catch(() => null);
  return {
    status: reply.status,
    ok: reply.ok,
    body: isRecord(answer)
      ? { token: text(answer.token), error: text(answer.error), code: text(answer.code) }
      : null,
  };
};
