import { asNumber } from '../base/asNumber';
import { isRecord } from '../base/isRecord';
import type { NotificationPrefs } from '../people/user';
import {
  ALERT_CATEGORIES,
  ALERT_LEVELS,
  alertCategory,
  alertLevelOf,
  inQuietHours,
  levelAllows,
  minutesToClock,
} from './alertPrefs';

const PAGE = 'in their Notifications page';

const labelOf = (rows: readonly { key: string; label: string }[], key: string): string =>
  rows.find(row => row.key === key)?.label ?? key;

/** No calendar goes on for ever, but somebody's pause may. */
const LAST_DAY = Date.UTC(9999, 11, 31);

/** UTC, to the minute. */
const dateText = (ms: number): string =>
  new Date(Math.min(ms, LAST_DAY)).toISOString().slice(0, 16).replace('T', ' ');

/** Why `shouldDeliver` holds an alert back, for somebody who looks at another person's settings. */
export const explainSkippedAlert = (
  stored: NotificationPrefs | null | undefined,
  tag: string,
  now = Date.now(),
): string | null => {
  const prefs: NotificationPrefs = isRecord(stored) ? stored : {};
  const pausedUntil = asNumber(prefs.pausedUntil);
  if (pausedUntil > now) return `paused (Pause everything) until ${dateText(pausedUntil)} UTC`;
  const category = alertCategory(tag);
  if (!category) return null;
  if (prefs[category] === false) {
    return `the "${labelOf(ALERT_CATEGORIES, category)}" switch is Off ${PAGE}`;
  }
  if (!levelAllows(prefs.level, tag)) {
    const level = labelOf(ALERT_LEVELS, alertLevelOf(prefs));
    return `their alert level is "${level}" ${PAGE}, which skips this kind of alert`;
  }
  const { quiet } = prefs;
  if (!quiet || !inQuietHours(quiet, now)) return null;
  const [from, to] = [quiet.from, quiet.to].map(end => minutesToClock(asNumber(end)));
  return `Quiet hours ${from}-${to} are On ${PAGE}`;
};
