/*
 * Turns the stored counts of a source's keys into one percentage and a status, which the two
 * tables translate into words and a level. The record is untyped, so its parts are checked before
 * use, and a missing record ends as "unknown".
 */
import type { Level } from '../../core/ui/Level';
import { childrenOf } from '../../domain/base/childrenOf';
import { isRecord } from '../../domain/base/isRecord';

/** How many requests are left for the outside sources that limit them. */

export const API_QUOTAS = [
  { id: 'sofascore', title: 'Sofascore (RapidAPI)', note: '500 requests per month per key' },
  { id: 'apifootball', title: 'API-Football', note: '100 requests per day' },
  {
    id: 'footballdata',
    title: 'football-data',
    note: '10 requests per minute (no monthly cap)',
  },
] as const;

type QuotaStatus = 'ok' | 'watch' | 'low' | 'empty' | 'unknown';

export const QUOTA_WORDS: Readonly<Record<QuotaStatus, string>> = {
  ok: 'Healthy',
  watch: 'Watch it',
  low: 'Almost out',
  empty: 'Used up',
  unknown: 'No reading yet',
};

export const QUOTA_LEVELS: Readonly<Record<QuotaStatus, Level>> = {
  ok: 'ok',
  watch: 'warn',
  low: 'bad',
  empty: 'bad',
  unknown: 'none',
};

/**
 * Both limits are exclusive: 14 percent is "low", 15 to 39 is "watch", and 40 is "ok".
 */
const LOW_PERCENT = 15;
const WATCH_PERCENT = 40;

interface KeyQuota {
  /** Stands in for one of the server's keys. */
  label: string;
  remaining?: unknown;
  limit?: unknown;
  exhausted?: unknown;
}

export interface QuotaSummary {
  keys: KeyQuota[];
  remaining: number;
  limit: number;
  pct: number | null;
  status: QuotaStatus;
}

/**
 * Rejects NaN and infinity too, either of which would spoil the sum over the pool.
 */
export const isCounted = (remaining: unknown): remaining is number =>
  typeof remaining === 'number' && Number.isFinite(remaining);

/**
 * The null test comes first because a pool without readings also sums to 0 and would pass for
 * "empty". "empty" goes by the count, not the rounded percentage: 1 left of 1000 rounds to 0
 * percent but is "low".
 */
const statusOf = (remaining: number, pct: number | null): QuotaStatus => {
  if (pct === null) return 'unknown';
  if (remaining === 0) return 'empty';
  if (pct < LOW_PERCENT) return 'low';
  return pct < WATCH_PERCENT ? 'watch' : 'ok';
};

/** All keys of a source are one pool. One key without a reading leaves the pool unknown. */
export const summarizeApiQuota = (record: unknown): QuotaSummary => {
  const { keys: stored, plan } = isRecord(record) ? record : {};
  // `label` follows the spread, so a stored field of the same name can't replace it.
  const keys = childrenOf(stored).map(([label, key]) => ({
    ...(isRecord(key) ? key : {}),
    label,
  })) as KeyQuota[];
  const planLimit = Number(isRecord(plan) ? plan.limit : 0) || 0;
  const left = keys.map(key => key.remaining).filter(isCounted);
  const remaining = left.reduce((sum, count) => sum + count, 0);
  // A key without a usable limit of its own counts with the plan's: 39 left under a plan of 100
  // gives 39 percent.
  const limit = keys.reduce((sum, key) => sum + (Number(key.limit) || planLimit), 0);
  // The test for a positive limit also prevents a division by zero when there are no keys.
  const isKnown = limit > 0 && left.length === keys.length;
  const pct = isKnown ? Math.round((remaining / limit) * 100) : null;
  return { keys, remaining, limit, pct, status: statusOf(remaining, pct) };
};
