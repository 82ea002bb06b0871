/*
 * Builds the five notices about a lost password for a made-up person and follows their links
 * through the rules that handle a tap. The steps go from the texts to the links they carry, then
 * to the links that must be understood or refused, and stop at the first problem.
 */
import {
  APP_HOSTS,
  normalizeBaseUrl,
  notifHashRoute,
  PUBLIC_BASE_URL,
} from '../../domain/alerts/notificationRoutes';
import { localUrl, resetTokenFromUrl } from '../../domain/base/links';
import {
  helpAskedNotice,
  passwordChangedNotice,
  passwordHelpNotice,
  resetLinkNotice,
} from '../../domain/people/passwordNotices';

const NAME = 'sample';
/**
 * With its 64 characters this is a complete token; the first forged link below has one character
 * less and must already be refused.
 */
const TOKEN = 'a'.repeat(64);
const LINK = `/?reset=${TOKEN}`;
const MANAGE = `/#/admin-users?manage=${NAME}`;
/**
 * Relies on the order of APP_HOSTS: the second host has to be the paused one.
 */
const PAUSED = `https://${APP_HOSTS[1]}`;

/** Almost a reset link. */
const FORGED_LINKS = [LINK.slice(0, -1), `${PUBLIC_BASE_URL}/page${LINK}`, `javascript:${LINK}`];
const UNUSABLE_BASES = [PAUSED, '', 'http://trovalo.example'];

/** Whether the notifications about a lost password lead where they should: the first problem, or an empty text. */
export const checkPasswordNotices = (): string => {
  const reset = resetLinkNotice(LINK, NAME);
  const changed = passwordChangedNotice(LINK, NAME);
  const help = passwordHelpNotice(NAME, true);
  const unreached = passwordHelpNotice(NAME, false);
  const asked = helpAskedNotice(NAME);

  if (
    /password is|temporary password:/i.test(
      JSON.stringify([reset, changed, help, unreached, asked]),
    )
  ) {
    return 'A notification text would carry a password.';
  }
  if ([help, unreached].some(({ url }) => url !== MANAGE)) {
    return "The admin notification does not open the person's Manage panel.";
  }
  if ([reset, changed].some(({ url }) => !url.endsWith(`?reset=${TOKEN}`))) {
    return 'A reset notification does not carry its one-time link.';
  }
  // A link counts with no host, with the public one and with the paused one, and each time it has
  // to shrink to the same local address.
  const isUnderstood = ['', PUBLIC_BASE_URL, PAUSED].every(
    origin => resetTokenFromUrl(origin + LINK) === TOKEN && localUrl(origin + LINK) === LINK,
  );
  if (!isUnderstood) return 'A reset link is not understood by the tap rule.';
  if (FORGED_LINKS.some(link => resetTokenFromUrl(link)) || notifHashRoute(LINK) !== null) {
    return 'The reset tap rule accepts something it should not.';
  }
  // Understanding a link to the paused site is not the same as writing one: as a base for new
  // links it has to give way to the public address.
  if (UNUSABLE_BASES.some(base => normalizeBaseUrl(base) !== PUBLIC_BASE_URL)) {
    return 'Links in messages could point at the paused Vercel site.';
  }
  return asked.url === MANAGE
    ? ''
    : "The help-request notification does not open the person's Manage panel.";
};
