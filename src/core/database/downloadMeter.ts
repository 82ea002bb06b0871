import type { DbAdapter, OnValue } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { deviceStorage, type KeyValueStore, readRecord, writeText } from '../device/deviceStorage';

/** The hosted database bills what it sends, so each device counts what it received today. */

export const DL_METER_KEY = 'zq_dl_meter';
const SAVE_DELAY_MS = 1500;

interface AreaCount {
  /** How many values were received. */
  n: number;
  /** Their length as JSON, in characters. */
  bytes: number;
}

interface DayRecord {
  /** UTC date. */
  day: string;
  by: Record<string, AreaCount>;
}

export interface MeterReport {
  day: string;
  total: number;
  /** The biggest area first. */
  rows: (AreaCount & { area: string })[];
}

interface DownloadMeter {
  record(path: string, value: unknown): void;
  report(): MeterReport;
}

/** The first two steps of a path. */
export const meterArea = (path: string): string => path.split('/').slice(0, 2).join('/') || '?';

const sizeOf = (value: unknown): number => {
  if (value === null) return 0;
  try {
    return JSON.stringify(value)?.length ?? 0;
  } catch {
    return 0;
  }
};

const storedDay = (storage: KeyValueStore | null): DayRecord | null => {
  const stored = readRecord(DL_METER_KEY, storage);
  return isRecord(stored?.by) ? (stored as unknown as DayRecord) : null;
};

interface Options {
  storage?: KeyValueStore | null;
  now?(): number;
}

export const createDownloadMeter = ({
  storage = deviceStorage(),
  now = Date.now,
}: Options = {}): DownloadMeter => {
  let current: DayRecord | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const today = (): DayRecord => {
    const day = new Date(now()).toISOString().slice(0, 10);
    if (current?.day !== day) current = storedDay(storage);
    if (current?.day !== day) current = { day, by: {} };
    return current;
  };

  const save = (): void => writeText(DL_METER_KEY, JSON.stringify(current), storage);

  return {
    record: (path, value) => {
      const { by } = today();
      const area = meterArea(path);
      by[area] ??= { n: 0, bytes: 0 };
      by[area].n += 1;
      by[area].bytes += sizeOf(value);
      clearTimeout(timer);
      timer = setTimeout(save, SAVE_DELAY_MS);
    },
    report: () => {
      const { day, by } = today();
      const rows = Object.entries(by)
        .map(([area, count]) => ({ area, ...count }))
        .sort((a, b) => b.bytes - a.bytes);
      return { day, total: rows.reduce((sum, { bytes }) => sum + bytes, 0), rows };
    },
  };
};

export const downloadMeter = createDownloadMeter();

/** The adapter, but everything that it reads is counted. */
export const meteredAdapter = (adapter: DbAdapter, meter = downloadMeter): DbAdapter => {
  const counted =
    (path: string, onValue: OnValue): OnValue =>
    value => {
      meter.record(path, value);
      onValue(value);
    };
  return {
    ...adapter,
    get: async (path, options) => {
      const value = await adapter.get(path, options);
      meter.record(path, value);
      return value;
    },
    subscribe: (path, onValue, onError) => adapter.subscribe(path, counted(path, onValue), onError),
    subscribeLast:
      adapter.subscribeLast &&
      ((path, count, onValue, onError) =>
        adapter.subscribeLast(path, count, counted(path, onValue), onError)),
    subscribeChildren: (path, readChild, onChildren, onError) => {
      const countedChild: typeof readChild = value => {
        meter.record(path, value);
        return readChild(value);
      };
      return adapter.subscribeChildren(path, countedChild, onChildren, onError);
    },
  };
};
