import { isRecord } from '../base/isRecord';
import { HOUR_MS } from '../base/time';
import { toList } from '../base/toList';
import { matchTime } from '../match/matchStates';
import { settledRows } from './resultStats';
import type { ResultRow } from './results';

/** Which results a person has looked at on this device. */
export interface ResultsSeen {
  /** When the first results were looked at; 0 before. */
  base: number;
  ids: string[];
}

/** How old a new result may be: on a device that has never shown any, and on others. */
const FIRST_LOOK_MS = 36 * HOUR_MS;
const LATER_LOOK_MS = 14 * 24 * HOUR_MS;
export const MAX_SEEN = 400;

const MAX_NEW_ITEMS = 12;
const MAX_OLD_ITEMS = 5;

const SOLO_REVEALS = 4;
const FIRST_REVEAL_MS = 650;
const REVEAL_STEP_MS = 900;

/** Old records hold seconds. */
export const timeInMs = (time: unknown): number => {
  const value = Number(time) || 0;
  return value >= 1e9 && value < 1e11 ? value * 1000 : value;
};

const rowTime = (row: ResultRow): number =>
  Math.max(timeInMs(row.ts), matchTime({ utcDate: row.trovalo ?? '' }) || 0);

export const normalizeResultsSeen = (value: unknown): ResultsSeen => {
  if (!isRecord(value)) return { base: 0, ids: [] };
  return {
    base: typeof value.base === 'number' ? value.base : 0,
    ids: toList(value.ids).slice(0, MAX_SEEN).map(String),
  };
};

/** The settled rows that the person hasn't been shown yet. */
export const freshResults = (
  rows: readonly ResultRow[],
  seen: ResultsSeen,
  now = Date.now(),
): ResultRow[] => {
  const known = new Set(seen.base ? seen.ids : []);
  const limit = seen.base ? LATER_LOOK_MS : FIRST_LOOK_MS;
  return settledRows(rows).filter(row => !known.has(row.id) && now - rowTime(row) < limit);
};

/** What is seen after `shown` was. The first look also covers all that was too old to be shown. */
export const markResultsSeen = (
  seen: ResultsSeen,
  shown: readonly ResultRow[],
  all: readonly ResultRow[] = shown,
  now = Date.now(),
): ResultsSeen => {
  const fresh = new Set(freshResults(all, seen, now));
  const tooOld = seen.base ? [] : settledRows(all).filter(row => !fresh.has(row));
  const ids = [...settledRows(shown), ...tooOld].map(row => row.id);
  return {
    base: seen.base || now,
    ids: [...new Set([...ids, ...seen.ids])].slice(0, MAX_SEEN),
  };
};

/** The rows that the pop-up opens: the new ones, or the latest when there are none. */
export const popupItems = (
  rows: readonly ResultRow[],
  fresh: readonly ResultRow[],
): readonly ResultRow[] =>
  fresh.length ? fresh.slice(0, MAX_NEW_ITEMS) : settledRows(rows).slice(0, MAX_OLD_ITEMS);

/** How the last results went, the oldest first. */
export const recentResultStatuses = (
  rows: readonly ResultRow[],
  count = 10,
): ResultRow['status'][] =>
  settledRows(rows)
    .slice(0, count)
    .map(row => row.status)
    .reverse();

/** When each item opens: the first few one by one, the rest together, or all at once. */
export const revealSchedule = (count: number, instant = false): { solo: boolean; at: number }[] => {
  const solos = instant ? 0 : Math.min(count, SOLO_REVEALS);
  return Array.from({ length: count }, (_, place) => ({
    solo: place < solos,
    at: instant ? 0 : FIRST_REVEAL_MS + Math.min(place, solos) * REVEAL_STEP_MS,
  }));
};
