import { isRecord } from '../../domain/isRecord';

type Question =
  | { action: 'reset-request'; email: string }
  | { action: 'reset-confirm'; token: string; password: string }
  | { action: 'reset-help'; username: string };

export interface MailAnswer {
  ok: boolean;
  message?: string;
  error?: string;
  /** Whose password was changed. */
  name?: string;
}

/** Asks the app's server for help with a forgotten password. Never rejects. */
export const postMail = async (question: Question): Promise<MailAnswer> => {
  try {
    const reply = await fetch('/api/mail', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(question),
    });
    const answer: unknown = await reply.json().catch(() => null);
    if (isRecord(answer)) return answer as unknown as MailAnswer;
    return { ok: false, error: `The server answered HTTP ${reply.status}.` };
  } catch {
    return { ok: false, error: 'Could not reach the server.' };
  }
};
