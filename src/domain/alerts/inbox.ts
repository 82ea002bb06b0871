import { isRecord } from '../base/isRecord';
import type { InboxEntry } from '../people/user';

/** An alert as the device that got it keeps it. */
export interface DeviceInboxEntry extends InboxEntry {
  id: string;
  /** The server's copy, for somebody whose phone did not get the alert. */
  server?: true;
}

/** A tag as the database can keep it. */
export const inboxKey = (tag: string): string => tag.replace(/[.$#[\]/]/g, '_');

const fromServer = (copy: unknown): DeviceInboxEntry[] => {
  if (!isRecord(copy) || !copy.title) return [];
  const tag = String(copy.tag ?? '');
  return [
    {
      id: `s:${tag}`,
      title: String(copy.title),
      body: String(copy.body ?? ''),
      url: String(copy.url || '/'),
      ...(typeof copy.image === 'string' && { image: copy.image }),
      ts: Number(copy.ts) || 0,
      tag,
      ...(typeof copy.until === 'number' && { until: copy.until }),
      server: true,
    },
  ];
};

/**
 * What the device kept and what the server kept, newest first. An alert that both have appears once; one that is over
 * is left out.
 */
export const mergeInbox = (
  device: readonly (DeviceInboxEntry | null)[],
  server: unknown,
  clearedAt: number,
  now: number,
): DeviceInboxEntry[] => {
  const copies = isRecord(server) ? Object.values(server).flatMap(fromServer) : [];
  const entries = [...device.filter(entry => entry !== null), ...copies]
    .filter(({ ts, until = now + 1 }) => ts > clearedAt && until > now)
    .sort((a, b) => b.ts - a.ts);
  const known = new Set<string>();
  return entries.filter(({ tag, id }) => {
    const key = tag ? inboxKey(tag) : id;
    return !known.has(key) && known.add(key);
  });
};
