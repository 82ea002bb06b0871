import { withoutTowers } from '../base/accents';
import { cleanText } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import { DAY_MS, HOUR_MS, MINUTE_MS, WEEK_MS } from '../base/time';
import { REPORT_HIDE_COUNT } from './communityReports';
import type { RoomWindowState } from './roomHours';

export * from './roomHours';

export const ROOM_MAX_LEN = 200;
export const ROOM_MIN_COOLDOWN_MS = 3000;
export const REPORTS_TO_HIDE = REPORT_HIDE_COUNT;
export const ROOM_MESSAGE_LIMIT = 60;
/** How long before a room opens the reminder of it can come. */
export const ROOM_REMINDER_LEAD_MS = 10 * MINUTE_MS;

/** Seconds between two messages of one person. */
export const SLOW_MODES = [
  [0, 'Off'],
  [10, '10 s'],
  [30, '30 s'],
  [60, '1 min'],
] as const;

export const MUTE_DURATIONS = [
  [HOUR_MS, '1 hour'],
  [DAY_MS, '24 hours'],
  [WEEK_MS, '7 days'],
] as const;

export const ROOM_LINK_PATTERN =
  /https?:\/\/|www\.|\b[a-z0-9-]+\.(?:com|net|org|io|gg|me|ly|co|tv|xyz)\b/i;

export interface RoomControl {
  closed?: boolean;
  /** Slow mode, in seconds. */
  slow?: number;
}

export interface RoomMute {
  until?: number;
}

export const applyModeratorClose = (
  window: RoomWindowState,
  control: RoomControl | null | undefined,
): RoomWindowState =>
  control?.closed === true && window.state === 'open'
    ? { ...window, state: 'closed', byModerator: true }
    : window;

/** A message as it is stored, or the sentence that says why it can't be sent. */
export const checkRoomMessage = (
  text: unknown,
): { ok: true; text: string } | { ok: false; error: string } => {
  const clean = cleanText(text, ROOM_MAX_LEN);
  if (!clean) return { ok: false, error: 'Write something first' };
  if (ROOM_LINK_PATTERN.test(clean)) {
    return { ok: false, error: 'Links are not allowed in the match room' };
  }
  return { ok: true, text: clean };
};

const base36 = (value: number, length: number): string =>
  Math.floor(value).toString(36).padStart(length, '0');

/** Keys sort by time; the chance part keeps two messages of one millisecond apart. */
export const newMessageKey = (now = Date.now(), random = Math.random): string =>
  base36(now, 9) + base36(random() * 36 ** 3, 3);

/** The time that a key was made at, in ms; NaN for a text that is no such key. */
export const messageKeyTime = (key: string): number =>
  /^[0-9a-z]{9}/.test(key) ? Number.parseInt(key.slice(0, 9), 36) : Number.NaN;

export const roomCooldown = (control: RoomControl | null | undefined): number =>
  Math.max(ROOM_MIN_COOLDOWN_MS, (Number(control?.slow) || 0) * 1000);

export const isMutedNow = (mute: RoomMute | null | undefined, now = Date.now()): boolean =>
  Number(mute?.until) > now;

export interface ChatMessageView {
  key: string;
  user: string;
  text: string;
  ts: number;
  reports: number;
  reportedByMe: boolean;
  hidden: boolean;
}

/** The stored chat of a room as a viewer sees it, oldest first. `showAll` is for moderators. */
export const roomMessages = (
  chat: unknown,
  viewer?: string | null,
  showAll = false,
): ChatMessageView[] => {
  const messages: ChatMessageView[] = [];
  for (const [key, message] of Object.entries(isRecord(chat) ? chat : {})) {
    if (!isRecord(message)) continue;
    const { user, text, ts } = message;
    if (typeof user !== 'string' || typeof text !== 'string') continue;
    const reporters = isRecord(message.rep) ? message.rep : {};
    const reports = Object.keys(reporters).length;
    messages.push({
      key,
      user,
      text: withoutTowers(text),
      ts: Number(ts) || 0,
      reports,
      reportedByMe: Boolean(viewer) && Object.hasOwn(reporters, viewer!),
      hidden: reports >= REPORTS_TO_HIDE,
    });
  }
  return messages
    .sort((a, b) => a.ts - b.ts || (a.key < b.key ? -1 : 1))
    .filter(message => showAll || !message.hidden || message.user === viewer)
    .slice(-ROOM_MESSAGE_LIMIT);
};

/** For moderators: who has messages hidden by reports and isn't muted, the most hidden first. */
export const hiddenByUser = (
  chat: unknown,
  mutes: Record<string, RoomMute> | null = {},
  now = Date.now(),
): { user: string; hidden: number }[] => {
  const counts = new Map<string, number>();
  for (const { user, hidden } of roomMessages(chat, null, true)) {
    if (hidden) counts.set(user, (counts.get(user) ?? 0) + 1);
  }
  return [...counts]
    .filter(([user]) => !isMutedNow(mutes?.[user], now))
    .map(([user, hidden]) => ({ user, hidden }))
    .sort((a, b) => b.hidden - a.hidden);
};
