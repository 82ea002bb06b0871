import { isRecord } from '../base/isRecord';

/** What the server may read from the database: the free plan counts every byte that leaves it. */

export const MB = 1_048_576;

/** MB a day that are worth a message to the owner, the smaller step first. */
export const ALARM_STEPS = [250, 330] as const;
const YELLOW_MB = 150;

/** 10 GB, for everybody together. */
export const MONTH_BUDGET_BYTES = 10 * 1024 ** 3;

/**
 * One UTC day. `_total` are the bytes that the live ticks read, `_jobs` those of the scheduled jobs, `_ticks` and
 * `_saved` count ticks and the reads they could do without. Every other key is an area, with "_" for "/".
 */
export type ServerDlDay = Readonly<Record<string, number>>;

export type DownloadLevel = 'ok' | 'yellow' | 'red';

const bytesIn = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : 0;

export const dayBytes = (day: unknown): number =>
  isRecord(day) ? bytesIn(day._total) + bytesIn(day._jobs) : 0;

export const downloadLevel = (bytes: number): DownloadLevel => {
  if (bytes >= ALARM_STEPS[0] * MB) return 'red';
  return bytes >= YELLOW_MB * MB ? 'yellow' : 'ok';
};

export const formatMb = (bytes: number): string => `${Math.round(bytes / MB)} MB`;

/** The areas that were read most. */
export const topAreas = (day: unknown, count = 2): { key: string; bytes: number }[] =>
  Object.entries(isRecord(day) ? day : {})
    .filter(([key, value]) => !key.startsWith('_') && bytesIn(value))
    .map(([key, value]) => ({
      key: key.replace(/^cache_v2_/, 'cache_v2/'),
      bytes: bytesIn(value),
    }))
    .sort((a, b) => b.bytes - a.bytes)
    .slice(0, count);

/** The UTC month of `now` so far; `share` is the part of the month's budget, 0 to 1. */
export const monthDownloads = (
  days: unknown,
  now = Date.now(),
): { bytes: number; days: number; first: string | null; share: number } => {
  const month = new Date(now).toISOString().slice(0, 8);
  const counted = Object.entries(isRecord(days) ? days : {})
    .filter(([day]) => day.startsWith(month))
    .sort(([a], [b]) => (a < b ? -1 : 1));
  const bytes = counted.reduce((sum, [, day]) => sum + dayBytes(day), 0);
  return {
    bytes,
    days: counted.length,
    first: counted[0]?.[0] ?? null,
    share: bytes / MONTH_BUDGET_BYTES,
  };
};

/** The steps that the day has reached and the owner has not heard of. */
export const newAlarmSteps = (bytes: number, sent: unknown): number[] =>
  ALARM_STEPS.filter(
    step => bytes >= step * MB && !(Array.isArray(sent) && (sent as unknown[]).includes(step)),
  );
