import type { PushSubscriptionRecord } from '../../src/domain/alerts/pushPayload';
import { asNumber } from '../../src/domain/base/asNumber';
import { isRecord } from '../../src/domain/base/isRecord';
import type { Database } from '../database/database';

export const DEVICES = 'app_data/push';

/** Whoever stores more devices than people have gets alerts on the newest. */
const MOST_DEVICES = 10;

export interface Device {
  path: string;
  record: Partial<PushSubscriptionRecord>;
}

/** Somebody's devices, the newest first. They wrote the records themselves, so nothing in them is sure. */
export const devicesOf = ({ keys, read }: Database, name: string): Device[] =>
  keys(`${DEVICES}/${name}`)
    .map(id => `${DEVICES}/${name}/${id}`)
    .map(path => ({ path, ts: asNumber(read(`${path}/ts`)) || 0 }))
    .sort((a, b) => b.ts - a.ts)
    .slice(0, MOST_DEVICES)
    .map(({ path }) => {
      const record = read(path);
      return { path, record: isRecord(record) ? record : {} };
    });
