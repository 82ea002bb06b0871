import { inboxKey } from '../../src/domain/alerts/inbox';
import { inboxEntry, type PushPayload } from '../../src/domain/alerts/pushPayload';
import type { Database } from '../database/database';

const KEPT = 60;

/** These carry a link that opens an account: they go to a phone, and nowhere else. */
const NEVER_KEPT: readonly string[] = ['pwreset', 'pwchanged'];

/**
 * What to write so that somebody's inbox holds an alert, with or without a phone to get it on: one entry for each tag;
 * offers whose match has begun are gone, and so are the oldest beyond the limit.
 */
export const inboxWrites = (
  { keys, read }: Database,
  name: string,
  payload: PushPayload,
  now: number,
): Record<string, unknown> => {
  if (NEVER_KEPT.includes(payload.tag)) return {};
  const inbox = `app_data/users/${name}/inbox`;
  const key = inboxKey(payload.tag);
  const isGone = (other: string): boolean => {
    const until = read(`${inbox}/${other}/until`);
    return typeof until === 'number' && until <= now;
  };
  const kept = keys(inbox).filter(other => other !== key);
  const gone = kept.filter(isGone);
  const others = kept.filter(other => !gone.includes(other));
  const surplus = others.length + 1 - KEPT;
  const oldest =
    surplus > 0
      ? others
          .map(other => ({ other, ts: Number(read(`${inbox}/${other}/ts`)) || 0 }))
          .sort((a, b) => a.ts - b.ts)
          .slice(0, surplus)
      : [];
  return {
    ...Object.fromEntries(
      [...gone, ...oldest.map(({ other }) => other)].map(other => [`${inbox}/${other}`, null]),
    ),
    [`${inbox}/${key}`]: inboxEntry(payload, now),
  };
};
