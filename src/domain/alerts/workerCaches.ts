/** What the pages and the background worker share: one entry in a cache of its own for each thing. */

interface Entry {
  cache: string;
  path: string;
}

/** The alerts that reached this device, newest first. */
export const INBOX: Entry = { cache: 'trovalo-inbox', path: '/inbox' };

/** What the worker needs to renew this device's subscription by itself. */
export const PUSH_META: Entry = { cache: 'trovalo-push-meta', path: '/meta' };

/** The picture that another app shared with this one, until the photo desk takes it. */
export const SHARED_PHOTO: Entry = { cache: 'trovalo-share', path: '/shared-photo' };

/** Matches whose alerts this device keeps to itself: an entry for each. */
export const mutedMatch = (matchId: string): Entry => ({
  cache: 'trovalo-muted',
  path: `/muted/${encodeURIComponent(matchId)}`,
});

export interface PushMeta {
  name: string;
  /** The device's record below that person's. */
  id: string;
  /** The server's public key. */
  key: string;
}
