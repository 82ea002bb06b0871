import { alertKind } from '../../src/domain/alertPrefs';
import { toList } from '../../src/domain/toList';
import type { Database } from '../database/database';

/** What became of one alert for one person; the owner reads it in the Control room. */
export interface LogLine {
  ts: number;
  type: string;
  /** The match that it is about, or nothing. */
  match: string;
  who: string;
  /** "SENT", "FAILED …", or why the person was passed over. */
  why: string;
  /** The device. */
  via?: string;
}

const LINES = 'cache_v2/meta/pushlog/lines';
const KEPT = 100;

/** How the kinds of alerts are called, where the code in their tags says it badly. */
const KINDS: Readonly<Record<string, string>> = {
  trovalo: 'kick-off',
  halftime: 'half-time',
  fulltime: 'full time',
  rem: 'reminder',
  room: 'open room',
  qp: 'offer',
  miss: 'missed pick',
  msg: 'message',
  reset: 'password help',
  pwreset: 'reset link',
  pwchanged: 'new password',
};

export const kindOfTag = (tag: string): string => {
  const code = alertKind(tag) ?? tag.split(':')[0]!;
  return KINDS[code] ?? code;
};

/** So many names stand in one line. */
const NAMED = 3;

/** For a line about several people: "Ada, Ben and 41 more". */
export const namesText = (names: readonly string[]): string => {
  if (names.length <= NAMED) return names.join(', ');
  const shown = NAMED - 1;
  return `${names.slice(0, shown).join(', ')} and ${names.length - shown} more`;
};

/** Puts lines, given in order of time, on top of the log. */
export const logPushes = async (database: Database, lines: readonly LogLine[]): Promise<void> => {
  if (!lines.length) return;
  const newest = lines.slice(-KEPT).reverse();
  await database.transact(LINES, stored => [...newest, ...toList(stored)].slice(0, KEPT));
};
