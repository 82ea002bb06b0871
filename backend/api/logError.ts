import { MINUTE_MS } from '../../src/domain/base/time';
import { cleanReport, withFingerprint } from '../../src/domain/health/reports';
import { newMessageKey } from '../../src/domain/rooms/roomWindow';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { createRateLimit } from './rateLimit';

const MAX_KEPT = 500;
const PER_MINUTE = 30;
const LOG = 'errorlog';

/** Keeps the newest error and bug reports for the owner. */
export const logErrorEndpoints: MakeEndpoints = ({ database, clock }) => {
  const mayReport = createRateLimit(PER_MINUTE, MINUTE_MS, clock);
  /** Key of a report -> address that it came from. What was there at the start counts as from one sender. */
  let senders = new Map<string, string>();

  /** Whoever sent the most makes room, so nobody can drown what others report. */
  const surplusOf = (keys: readonly string[]): string[] => {
    const own = new Map<string, string[]>();
    for (const key of keys) {
      const sender = senders.get(key) ?? '';
      own.set(sender, [...(own.get(sender) ?? []), key]);
    }
    const [most = []] = [...own.values()].sort((a, b) => b.length - a.length);
    return most.slice(0, Math.max(0, keys.length + 1 - MAX_KEPT));
  };

  return [
    {
      method: 'POST',
      path: '/api/log-error',
      answer: async ({ body, address }) => {
        if (!mayReport(address)) return refuse(429, 'Too many reports. Try again in a minute.');
        const ts = clock();
        const keys = database.keys(LOG);
        const surplus = surplusOf(keys);
        const key = newMessageKey(ts);
        senders = new Map([
          ...keys.map(old => [old, senders.get(old) ?? ''] as const),
          [key, address],
        ]);
        await database.writeAll({
          ...Object.fromEntries(surplus.map(old => [`${LOG}/${old}`, null])),
          // These keys sort by time.
          [`${LOG}/${key}`]: { ...withFingerprint(cleanReport(body)), ts },
        });
        return reply({ ok: true });
      },
    },
  ];
};
