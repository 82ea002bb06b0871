import * as notificationRoutes from '../../../../domain/alerts/notificationRoutes';
import * as links from '../../../../domain/base/links';
import * as passwordNotices from '../../../../domain/people/passwordNotices';
import { broken } from '../../broken';

const { helpAskedNotice, passwordChangedNotice, passwordHelpNotice, resetLinkNotice } =
  passwordNotices;

export default [
  broken(
    'passwordHelp',
    'a password is in a message',
    passwordNotices,
    'resetLinkNotice',
    link => ({
      ...resetLinkNotice(link),
      body: 'Your new password is 1234.',
    }),
  ),
  broken(
    'passwordHelp',
    'the owner lands at home',
    passwordNotices,
    'passwordHelpNotice',
    (...to) => ({
      ...passwordHelpNotice(...to),
      url: '/',
    }),
  ),
  broken(
    'passwordHelp',
    'the link is missing',
    passwordNotices,
    'passwordChangedNotice',
    (_, name) => passwordChangedNotice(null, name),
  ),
  broken('passwordHelp', 'a tap forgets the link', links, 'localUrl', () => '/'),
  broken(
    'passwordHelp',
    'any link may reset',
    links,
    'resetTokenFromUrl',
    address => String(address).split('?reset=')[1] ?? null,
  ),
  broken(
    'passwordHelp',
    'links lead to a paused site',
    notificationRoutes,
    'normalizeBaseUrl',
    String,
  ),
  broken(
    'passwordHelp',
    'a call for help leads nowhere',
    passwordNotices,
    'helpAskedNotice',
    name => ({
      ...helpAskedNotice(name),
      url: '/',
    }),
  ),
];
