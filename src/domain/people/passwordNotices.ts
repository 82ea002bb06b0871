/** What a phone shows about a lost password. None of these texts ever holds a password. */
export interface Notice {
  title: string;
  body: string;
  tag: string;
  url: string;
}

const usernameLine = (name?: string): string => (name ? ` Your username: ${name}.` : '');

/** Opens the person's panel in the Control room. */
const manageLink = (name: string): string => `/#/admin-users?manage=${encodeURIComponent(name)}`;

export const resetLinkNotice = (link: string, username?: string): Notice => ({
  title: '🔑 Choose a new password',
  body: `Tap to choose your new password. The link works once, for one hour.${usernameLine(username)} Did not ask for this? Ignore it.`,
  tag: 'pwreset',
  url: link,
});

export const passwordChangedNotice = (link?: string | null, username?: string): Notice => ({
  title: '🔑 Your password was changed',
  body: `The admin changed your password.${
    link ? ' Tap to choose your own new password now (the link works once, for one hour).' : ''
  }${usernameLine(username)} Did not ask for this? Tell the admin.`,
  tag: 'pwchanged',
  url: link || '/',
});

/** For the owner; `sent` says whether the link reached a phone. */
export const passwordHelpNotice = (name: string, sent: boolean): Notice => ({
  title: '🔑 Password help needed',
  body: sent
    ? `${name} asked to reset their password. A one-time link was sent to their phone. Tap to manage them if they still need help.`
    : `${name} asked to reset their password but the e-mail and their phone could not be reached. Tap to set a temporary password.`,
  tag: `reset:${name}`,
  url: manageLink(name),
});

export const helpAskedNotice = (name: string): Notice => ({
  title: '🔑 Password help asked',
  body: `${name} cannot get back into their account and asked you for help. Tap to send them a reset link or set a temporary password.`,
  tag: `reset:${name}`,
  url: manageLink(name),
});
