import { askOpenly, failureOf } from '../../core/session/server';

type Question =
  | { action: 'reset-request'; email: string }
  | { action: 'reset-confirm'; token: string; password: string }
  | { action: 'reset-help'; username: string };

export interface MailAnswer {
  ok: boolean;
  message?: string;
  error?: string;
  /** The person whose password was changed. */
  name?: string;
}

/** Asks the app's server for help with a forgotten password. Never rejects. */
export const postMail = async (question: Question): Promise<MailAnswer> => {
  const answer = await askOpenly('/api/mail', { body: question });
  return (answer.body as MailAnswer | null) ?? { ok: false, error: failureOf(answer) };
};
