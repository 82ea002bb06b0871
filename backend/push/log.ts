import { alertKind } from '../../src/domain/alerts/alertPrefs';
import { toList } from '../../src/domain/base/toList';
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
/** The line about those who have no phone: nobody held anything back from them. */
export const NO_PHONE = 'no phone with alerts on';
const COUNTS = 'server_private/alertcounts';

/** What became of the alerts since somebody last asked. */
interface AlertCounts {
  sent: number;
  failed: number;
  /** Held back by people's own settings. */
  muted: number;
}
const NO_ALERTS: AlertCounts = { sent: 0, failed: 0, muted: 0 };

/** What people call the kinds of alerts, where the code in their tags says it badly. */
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

/** How many names one line holds. */
const NAMED = 3;

/** For a line about several people: "Ada, Ben and 41 more". */
export const namesText = (names: readonly string[]): string => {
  if (names.length <= NAMED) return names.join(', ');
  const shown = NAMED - 1;
  return `${names.slice(0, shown).join(', ')} and ${names.length - shown} more`;
};

const outcomeOf = ({ why }: LogLine): keyof AlertCounts | null => {
  if (why === NO_PHONE) return null;
  if (why === 'SENT') return 'sent';
  return why.startsWith('FAILED') ? 'failed' : 'muted';
};

const countsIn = (database: Database): AlertCounts => ({
  ...NO_ALERTS,
  ...(database.read(COUNTS) as Partial<AlertCounts> | null),
});

/** Puts lines, given in order of time, on top of the log. */
export const logPushes = async (database: Database, lines: readonly LogLine[]): Promise<void> => {
  if (!lines.length) return;
  const newest = lines.slice(-KEPT).reverse();
  const counts = countsIn(database);
  for (const outcome of lines.map(outcomeOf)) if (outcome) counts[outcome] += 1;
  await database.writeAll({
    [LINES]: [...newest, ...toList(database.read(LINES))].slice(0, KEPT),
    [COUNTS]: counts,
  });
};

/** Answers the counts, and begins anew. */
export const takeAlertCounts = async (database: Database): Promise<AlertCounts> => {
  const counts = countsIn(database);
  await database.write(COUNTS, null);
  return counts;
};
