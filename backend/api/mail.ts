import { join } from 'node:path';
import { OWNER_NAME } from '../../src/domain/owner';
import { helpAskedNotice, type Notice, passwordHelpNotice } from '../../src/domain/passwordNotices';
import { hasAccount } from '../accounts/caller';
import { isTooShort, TOO_SHORT } from '../accounts/passwords';
import { createResetLinks } from '../accounts/resetLinks';
import { keepInInbox } from '../inbox';
import { createOutbox } from '../mail/outbox';
import { type Call, type MakeEndpoints, refuse, reply } from './endpoint';
import { createRateLimit } from './rateLimit';

const PER_MINUTE = 20;

const SENT = 'If that e-mail has an account, a reset link is on its way.';
const ASKED = 'If that user name has an account, Ostrand was asked to help.';
const SPENT = 'This link has expired or was already used. Ask for a new one.';

const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

const letterOf = (name: string, to: string, link: string) => ({
  to,
  subject: 'Choose a new password for Trovalo',
  text: `Your username is ${name}.\n\nChoose a new password here:\n${link}\n\nThe link works once, for one hour. If you did not ask for it, ignore this letter.`,
});

/** The road back for people who lost their password. It never tells whether an account exists. */
export const mailEndpoints: MakeEndpoints = world => {
  const { database, accounts, clock, origin, dataDir } = world;
  const links = createResetLinks(database, clock);
  const outbox = createOutbox(join(dataDir, 'outbox'));
  const mayAsk = createRateLimit(PER_MINUTE, 60_000, clock);

  const tellOwner = (notice: Notice): Promise<void> =>
    keepInInbox(database, OWNER_NAME, notice, clock());

  const request = async (email: string): Promise<void> => {
    const name = database
      .keys('app_data/users')
      .find(user => text(database.read(`app_data/users/${user}/email`)).toLowerCase() === email);
    const token = name && email ? await links.make(name) : null;
    if (!name || !token) return;
    await outbox.send(letterOf(name, email, `${origin}/?reset=${token}`));
    await tellOwner(passwordHelpNotice(name, false));
  };

  const actions: Readonly<Record<string, (body: Call['body']) => Promise<Response>>> = {
    'reset-request': async ({ email }) => {
      await request(text(email).toLowerCase());
      return reply({ ok: true, message: SENT });
    },
    'reset-confirm': async ({ token, password }) => {
      // A password that is too short must not cost the link.
      if (typeof password !== 'string' || isTooShort(password)) return refuse(400, TOO_SHORT);
      const name = await links.use(token);
      if (!name || !hasAccount(database, name)) return refuse(400, SPENT);
      await accounts.setPassword(name, password);
      return reply({ ok: true, name });
    },
    'reset-help': async ({ username }) => {
      const name = text(username);
      if (database.keys('app_data/users').includes(name)) await tellOwner(helpAskedNotice(name));
      return reply({ ok: true, message: ASKED });
    },
  };

  return [
    {
      method: 'POST',
      path: '/api/mail',
      answer: ({ body, address }) => {
        const action = text(body.action);
        if (!Object.hasOwn(actions, action)) return refuse(400, 'Unknown request.');
        if (!mayAsk(address)) return refuse(429, 'Too many requests. Try again in a minute.');
        return actions[action]!(body);
      },
    },
  ];
};
