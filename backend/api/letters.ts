import { isRecord } from '../../src/domain/base/isRecord';
import { looksLikeEmail } from '../../src/domain/base/looksLikeEmail';
import { MINUTE_MS } from '../../src/domain/base/time';
import { SUSPENDED } from '../../src/domain/people/owner';
import type { LetterBox } from '../base/letterBox';
import { isBanned, isOwner } from '../database/caller';
import { type ApiWorld, type Call, refuse, reply } from './endpoint';
import { createRateLimit } from './rateLimit';

/** What people can choose to get letters about; those about lost passwords always come. */
const TOPICS = ['results', 'weekly', 'news'] as const;

const MAX_EMAIL = 254;
/** New addresses of one person. Each is compared with everybody's. */
const PER_MINUTE = 10;

type Answer = (name: string, body: Call['body']) => Promise<Response>;

/** The part of `/api/mail` for people who are signed in: their address, and what they want to read. */
export const createLetterActions = ({ database, clock }: ApiWorld, outbox: LetterBox) => {
  const mayMove = createRateLimit(PER_MINUTE, MINUTE_MS, clock);
  const emailPath = (name: string): string => `app_data/users/${name}/email`;
  const emailOf = (name: string): string => String(database.read(emailPath(name)) ?? '');
  const topicsPath = (name: string): string => `server_private/mailtopics/${name}`;

  const topicsIn = (value: unknown): Record<string, boolean> =>
    Object.fromEntries(TOPICS.map(topic => [topic, isRecord(value) && value[topic] === true]));

  const actions: Readonly<Record<string, Answer>> = {
    'prefs-get': async name => {
      const prefs = topicsIn(database.read(topicsPath(name)));
      return reply({ ok: true, prefs, email: emailOf(name) });
    },
    'prefs-set': async (name, { prefs }) => {
      await database.write(topicsPath(name), topicsIn(prefs));
      return reply({ ok: true });
    },
    'email-set': async (name, body) => {
      const email = typeof body.email === 'string' ? body.email.trim() : '';
      // The length first: a long text that is nearly an address takes hours to look at.
      if (email.length > MAX_EMAIL || !looksLikeEmail(email)) {
        return refuse(400, 'Valid email required.');
      }
      if (!mayMove(name)) return refuse(429, 'Too many requests. Try again in a minute.');
      // Two accounts with one address, and a reset link would go to the wrong one.
      const isTaken = database
        .keys('app_data/users')
        .some(other => other !== name && emailOf(other).toLowerCase() === email.toLowerCase());
      if (isTaken) return refuse(409, 'An account with this email already exists.');
      await database.write(emailPath(name), email);
      return reply({ ok: true, email });
    },
    test: async name => {
      const to = emailOf(name);
      if (!to) return refuse(400, 'Your account has no e-mail address yet.');
      await outbox.send({ to, subject: 'A test from Trovalo', text: 'Your e-mail address works.' });
      return reply({ ok: true, to });
    },
  };

  /** Null for an action that is none of these. */
  return (action: string, { caller, body }: Call): Promise<Response> | Response | null => {
    if (!Object.hasOwn(actions, action)) return null;
    if (!caller) return refuse(401, 'Sign in first.');
    if (isBanned(database, caller.name)) return refuse(403, SUSPENDED);
    if (action === 'test' && !isOwner(caller))
      return refuse(403, 'You are not allowed to do this.');
    return actions[action]!(caller.name, body);
  };
};
