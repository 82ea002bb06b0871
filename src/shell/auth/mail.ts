import { loadExtra } from '../../core/loading/loadExtra';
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
  // Nobody waits for it to sign in.
  const surely = await loadExtra(() => import('../../core/session/askSurely'));
  const call = { body: question };
  const answer = await (surely
    ? surely.askOnce('/api/mail', call, askOpenly)
    : askOpenly('/api/mail', call));
  return (answer.body as MailAnswer | null) ?? { ok: false, error: failureOf(answer) };
};
