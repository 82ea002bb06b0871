import { t } from '../texts/i18n';

/** The host's link to a room, else the page's own address with the code. */
export const inviteLink = (code: string, inviteUrl?: (code: string) => string): string => {
  try {
    const link = inviteUrl?.(code);
    if (link) return String(link);
  } catch {
    // A host without a link is no reason to send friends away.
  }
  return `${location.origin}${location.pathname}?domino=${code}`;
};

export const canShare = (): boolean => typeof navigator.share === 'function';

/** Returns what to tell the player: that it was copied, or the link itself. */
export const copyLink = async (link: string): Promise<string> => {
  try {
    await navigator.clipboard.writeText(link);
    return t('copied');
  } catch {
    return link;
  }
};

export const shareLink = async (code: string, url: string): Promise<void> => {
  try {
    await navigator.share({ title: t('title'), text: code, url });
  } catch {
    // Dismissed, or refused: the link can still be copied.
  }
};

/** The code in the address that a friend's link led to. */
export const invitedTo = (): string => {
  try {
    return new URLSearchParams(location.search).get('domino') ?? '';
  } catch {
    return '';
  }
};
