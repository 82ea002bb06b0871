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
  return [
    {
      method: 'POST',
      path: '/api/log-error',
      answer: async ({ body, address }) => {
        if (!mayReport(address)) return refuse(429, 'Too many reports. Try again in a minute.');
        const ts = clock();
        const keys = database.keys(LOG);
        const surplus = keys.slice(0, Math.max(0, keys.length + 1 - MAX_KEPT));
        await database.writeAll({
          ...Object.fromEntries(surplus.map(key => [`${LOG}/${key}`, null])),
          // These keys sort by time.
          [`${LOG}/${newMessageKey(ts)}`]: { ...withFingerprint(cleanReport(body)), ts },
        });
        return reply({ ok: true });
      },
    },
  ];
};
