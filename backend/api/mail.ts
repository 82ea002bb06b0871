import { join } from 'node:path';
import { HOUR_MS, MINUTE_MS } from '../../src/domain/base/time';
import { isTooShort, TOO_SHORT } from '../../src/domain/people/accounts';
import { OWNER_NAME } from '../../src/domain/people/owner';
import {
  helpAskedNotice,
  passwordHelpNotice,
  resetLinkNotice,
} from '../../src/domain/people/passwordNotices';
import { createResetLinks, LINK_VALID_MS } from '../accounts/resetLinks';
import { createLetterBox } from '../base/letterBox';
import { hasAccount } from '../database/caller';
import { DEVICES } from '../push/devices';
import { type Call, type MakeEndpoints, refuse, reply } from './endpoint';
import { createLetterActions } from './letters';
import { createRateLimit } from './rateLimit';

const PER_MINUTE = 20;
/** How often one address can make the owner's phone ring. */
const RINGS_PER_HOUR = 10;

const SENT = 'If that e-mail has an account, a reset link is on its way.';
const ASKED = 'If that user name has an account, Ostrand was asked to help.';
const SPENT = 'This link has expired or was already used. Ask for a new one.';

const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

const letterOf = (name: string, to: string, link: string) => ({
  to,
  subject: 'Choose a new password for Trovalo',
  text: `Your username is ${name}.\n\nChoose a new password here:\n${link}\n\nThe link works once, for one hour. If you did not ask for it, ignore this e-mail.`,
});

/** The road back for people who lost their password. It never tells whether an account exists. */
export const mailEndpoints: MakeEndpoints = world => {
  const { database, accounts, push, clock, origin, dataDir } = world;
  const links = createResetLinks(database, clock);
  const outbox = createLetterBox(join(dataDir, 'outbox'));
  const mayAsk = createRateLimit(PER_MINUTE, MINUTE_MS, clock);

  // Strangers can ask for others: the owner's phone need not ring each time, nor all day long.
  const isNew = createRateLimit(1, MINUTE_MS, clock);
  const mayRing = createRateLimit(RINGS_PER_HOUR, HOUR_MS, clock);
  const signedIn = createLetterActions(world, outbox);

  const tellPhones = async (name: string, token: string, address: string): Promise<void> => {
    const notice = resetLinkNotice(`/?reset=${token}`, name);
    // A link that no longer works must not reach a phone.
    const { sent } = await push.notify([name], notice, { until: clock() + LINK_VALID_MS });
    if (mayRing(address)) {
      await push.notify([OWNER_NAME], passwordHelpNotice(name, sent > 0));
    }
  };

  const request = async (email: string, address: string): Promise<void> => {
    const name = database
      .keys('app_data/users')
      .find(user => text(database.read(`app_data/users/${user}/email`)).toLowerCase() === email);
    const token = name && email ? await links.make(name) : null;
    if (!name || !token) return;
    await outbox.send(letterOf(name, email, `${origin}/?reset=${token}`));
    // Nobody waits for the phones: the wait would tell that the account exists.
    tellPhones(name, token, address).catch(error =>
      console.error('A reset link was not sent:', error),
    );
  };

  const actions: Readonly<Record<string, (call: Call) => Promise<Response>>> = {
    'reset-request': async ({ body, address }) => {
      await request(text(body.email).toLowerCase(), address);
      return reply({ ok: true, message: SENT });
    },
    'reset-confirm': async ({ body: { token, password }, address }) => {
      // A password that is too short must not cost the link.
      if (typeof password !== 'string' || isTooShort(password)) return refuse(400, TOO_SHORT);
      const name = await links.use(token);
      if (!name || !hasAccount(database, name)) return refuse(400, SPENT);
      await accounts.setPassword(name, password, address);
      // The next link would go to every phone that somebody else signed in with. The person's own come back at sign-in.
      await database.write(`${DEVICES}/${name}`, null);
      return reply({ ok: true, name });
    },
    'reset-help': async ({ body, address }) => {
      const name = text(body.username);
      if (database.keys('app_data/users').includes(name) && isNew(name) && mayRing(address)) {
        await push.deliver([{ name: OWNER_NAME, payload: helpAskedNotice(name) }]);
      }
      return reply({ ok: true, message: ASKED });
    },
  };

  return [
    {
      method: 'POST',
      path: '/api/mail',
      answer: call => {
        const { body, address } = call;
        const action = text(body.action);
        const answer = signedIn(action, call);
        if (answer) return answer;
        if (!Object.hasOwn(actions, action)) return refuse(400, 'Unknown request.');
        if (!mayAsk(address)) return refuse(429, 'Too many requests. Try again in a minute.');
        return actions[action]!(call);
      },
    },
  ];
};
