import { isRecord } from '../../domain/base/isRecord';
import type { SourceFeeds } from '../../providers/sourceFeeds';
import { deviceStorage, readRecord, writeText } from '../device/deviceStorage';

export const SOURCE_FEEDS_KEY = 'trovalo_feeds_v1';

/** The channels' videos as this device last saw them; stored under these short names. */
export interface FeedsRecord {
  /** Time of the last check and of the last full read, ms. */
  t: number;
  r?: number;
  v: SourceFeeds;
  stamp?: number;
}

const isFeedsRecord = (value: unknown): value is FeedsRecord =>
  isRecord(value) &&
  typeof value.t === 'number' &&
  isRecord(value.v) &&
  Array.isArray(value.v.items) &&
  Array.isArray(value.v.status);

/** What this page and this device know about the channels, at once and without a read. */
export const createFeedMemory = (storage = deviceStorage()) => {
  let record: FeedsRecord | null = null;
  return {
    held: (): FeedsRecord | null => {
      const stored = record ?? readRecord(SOURCE_FEEDS_KEY, storage);
      record = isFeedsRecord(stored) ? stored : null;
      return record;
    },
    keep: (next: FeedsRecord): void => {
      record = next;
      writeText(SOURCE_FEEDS_KEY, JSON.stringify(next), storage);
    },
  };
};
