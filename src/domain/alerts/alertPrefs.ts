import { asNumber } from '../base/asNumber';
import { MINUTE_MS } from '../base/time';
import type { NotificationPrefs } from '../people/user';

/** The kinds of alert that a person can switch off, in the order of the settings. */
export const ALERT_CATEGORIES = [
  {
    key: 'clubAlerts',
    label: 'Club match alerts',
    hint: 'Kick-off, goals, cards, half-time and full time for clubs you follow.',
  },
  {
    key: 'reminders',
    label: 'Match reminders',
    hint: "'Kick-off soon' and 'Match room opens'.",
  },
  {
    key: 'upcomingMatches',
    label: 'Predict from the notification',
    hint: 'The alert with Home / Draw / Away buttons before a match you have not predicted.',
  },
  {
    key: 'missed',
    label: 'Missed predictions',
    hint: 'A note when a match started and you made no pick.',
  },
] as const;
export type AlertCategory = (typeof ALERT_CATEGORIES)[number]['key'];

export const ALERT_LEVELS = [
  {
    key: 'all',
    label: 'Everything',
    hint: 'Kick-off, goals, half-time, cards, full time, reminders and prediction alerts for your clubs.',
  },
  {
    key: 'fewer',
    label: 'Fewer',
    hint: 'Goals and full time, reminders and prediction alerts. No kick-off, half-time, card or "match room opens" alerts.',
  },
  {
    key: 'important',
    label: 'Only important',
    hint: 'Just the full-time score of your clubs, the alerts that let you lock a prediction, and a note when you missed one.',
  },
  {
    key: 'none',
    label: 'None',
    hint: 'No match alerts at all. Messages from the Trovalo team still arrive.',
  },
] as const;
type AlertLevel = (typeof ALERT_LEVELS)[number]['key'];

/** How a tag begins -> its category. Null: tests and messages from the team, which no switch stops. */
const TAG_CATEGORIES: readonly (readonly [string, AlertCategory | null])[] = [
  ['msg:', null],
  ['test', null],
  ['qp:', 'upcomingMatches'],
  ['qpd:', 'upcomingMatches'],
  ['qpn:', 'upcomingMatches'],
  ['miss:', 'missed'],
  ['rem:', 'reminders'],
  ['room:', 'reminders'],
];

/** What a level lets through: these match events, and these other alerts. */
const LEVEL_RULES: Record<
  'fewer' | 'important',
  { events: readonly string[]; others(tag: string, category: AlertCategory): boolean }
> = {
  fewer: { events: ['goal', 'fulltime'], others: tag => !tag.startsWith('room:') },
  important: {
    events: ['fulltime'],
    others: (_, category) => category === 'upcomingMatches' || category === 'missed',
  },
};

const DAY_MINUTES = 1440;

export const alertCategory = (tag: string): AlertCategory | null => {
  const row = TAG_CATEGORIES.find(([start]) => tag.startsWith(start));
  return row ? row[1] : 'clubAlerts';
};

/** The match event of a tag such as `ev:7:goal:1-0:IN_PLAY`, or null. */
export const alertKind = (tag: string): string | null =>
  tag.startsWith('ev:card:') ? 'card' : (/^ev:[^:]*:([a-z]+):/.exec(tag)?.[1] ?? null);

const knownLevel = (level: unknown): AlertLevel =>
  ALERT_LEVELS.find(({ key }) => key === level)?.key ?? 'all';

export const alertLevelOf = (prefs: NotificationPrefs | null | undefined): AlertLevel =>
  knownLevel(prefs?.level);

export const levelAllows = (level: unknown, tag: string): boolean => {
  const category = alertCategory(tag);
  const known = knownLevel(level);
  if (!category || known === 'all') return true;
  if (known === 'none') return false;
  const rule = LEVEL_RULES[known];
  const kind = alertKind(tag);
  return kind ? rule.events.includes(kind) : rule.others(tag, category);
};

export const inQuietHours = (
  quiet: NotificationPrefs['quiet'] | null,
  now = Date.now(),
): boolean => {
  if (quiet?.on !== true) return false;
  const from = asNumber(quiet.from);
  const to = asNumber(quiet.to);
  if (!Number.isFinite(from) || !Number.isFinite(to) || from === to) return false;
  const localMinutes = Math.floor(now / MINUTE_MS) + (asNumber(quiet.tz) || 0);
  const minute = ((localMinutes % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES;
  return from < to ? minute >= from && minute < to : minute >= from || minute < to;
};

/** Whether a person gets this alert now. A pause holds back everything, even the team's messages. */
export const shouldDeliver = (
  prefs: NotificationPrefs | null | undefined,
  tag: string,
  now = Date.now(),
): boolean => {
  if (asNumber(prefs?.pausedUntil) > now) return false;
  const category = alertCategory(tag);
  if (!category) return true;
  if (prefs?.[category] === false || !levelAllows(prefs?.level, tag)) return false;
  return !inQuietHours(prefs?.quiet, now);
};

/** Minutes after midnight as "23:05". */
export const minutesToClock = (minutes: number): string =>
  [Math.floor(minutes / 60) % 24, minutes % 60]
    .map(part => String(part).padStart(2, '0'))
    .join(':');
