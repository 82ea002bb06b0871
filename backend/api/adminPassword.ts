import { asText } from '../../src/domain/base/asText';
import { OWNER_NAME } from '../../src/domain/people/owner';
import {
  type Notice,
  passwordChangedNotice,
  resetLinkNotice,
} from '../../src/domain/people/passwordNotices';
import {
  isTemporaryPassword,
  TEMPORARY_TOO_SHORT,
} from '../../src/domain/people/temporaryPassword';
import { createResetLinks, LINK_VALID_MS } from '../accounts/resetLinks';
import { type MakeEndpoints, refuse, reply } from './endpoint';

/** How the owner lets somebody back in who lost their password. Only the answer holds what opens the account. */
export const adminPasswordEndpoints: MakeEndpoints = world => {
  const { database, accounts, push, clock, origin } = world;
  const links = createResetLinks(database, clock);

  /** A fresh link, and whether a phone has it too. */
  const sendLink = async (name: string, noticeOf: (link: string, name: string) => Notice) => {
    const link = `/?reset=${await links.makeAnyway(name)}`;
    const until = clock() + LINK_VALID_MS;
    const { sent } = await push.notify([name], noticeOf(link, name), { until });
    return { link: origin + link, isOnPhone: sent > 0 };
  };

  return [
    {
      method: 'POST',
      path: '/api/admin-password',
      who: 'owner',
      answer: async ({ body: { action, username, password } }) => {
        const name = asText(username);
        if (name === OWNER_NAME) return refuse(403, "The owner's password can't be changed here.");
        if (!database.keys('app_data/users').includes(name)) {
          return refuse(404, 'There is no account of that name.');
        }
        if (action === 'reset-link') {
          const { link, isOnPhone } = await sendLink(name, resetLinkNotice);
          return reply({ ok: true, link, sent: isOnPhone });
        }
        if (typeof password !== 'string' || !isTemporaryPassword(password)) {
          return refuse(400, TEMPORARY_TOO_SHORT);
        }
        await accounts.setPassword(name, password.trim());
        const { link, isOnPhone } = await sendLink(name, passwordChangedNotice);
        return reply({ ok: true, link, notified: isOnPhone });
      },
    },
  ];
};
