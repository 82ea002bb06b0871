import { askSurely } from '../../core/session/askSurely';
import { askServer, failureOf, type ServerAnswer } from '../../core/session/server';

/** What the app sends e-mails about, by the server's names. */
export const EMAIL_TOPICS = [
  {
    id: 'results',
    label: 'Daily results',
    help: 'Final scores of the clubs you follow, once a day.',
  },
  { id: 'weekly', label: 'Weekly recap', help: 'Your prediction points and rank, once a week.' },
  { id: 'news', label: 'News from Trovalo', help: 'New features and announcements, now and then.' },
] as const;
export type EmailTopic = (typeof EMAIL_TOPICS)[number]['id'];
export type EmailPrefs = Readonly<Record<EmailTopic, boolean>>;

export type MailRequest =
  | { action: 'prefs-get' }
  | { action: 'prefs-set'; prefs: EmailPrefs }
  | { action: 'email-set'; email: string }
  | { action: 'test' };

export interface MailReply {
  ok: boolean;
  error?: string;
  /** Nobody knows what has become of the request. */
  isLost?: boolean;
  prefs?: EmailPrefs;
  /** The stored address. */
  email?: string;
  /** Where the test e-mail went. */
  to?: string;
}

/** The button that restores a missing sign-in is on this very page. */
export const whyRefused = (answer: ServerAnswer): string =>
  answer.status === 401 && !answer.body
    ? 'Press "Sign in securely" above first, then try again.'
    : failureOf(answer);

/** Asks the server about this person's e-mails. Never rejects. */
export const callMailApi = async (request: MailRequest): Promise<MailReply> => {
  // The topics have a way of their own to get stored.
  const ask = request.action.startsWith('prefs') ? askServer : askSurely;
  const answer = await ask('/api/mail', { body: request });
  const { body, status } = answer;
  return (
    (body as MailReply | null) ?? { ok: false, error: whyRefused(answer), isLost: status === 0 }
  );
};
