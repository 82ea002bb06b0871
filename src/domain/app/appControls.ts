import { withoutTowers } from '../base/accents';
import { asText } from '../base/asText';
import { isRecord } from '../base/isRecord';
import { HOUR_MS } from '../base/time';

/** Pages that the owner can switch off for everybody. */
export const SWITCHABLE_PAGES = [
  { id: 'predict', label: 'Predict' },
  { id: 'rooms', label: 'Match rooms' },
  { id: 'history', label: 'My history' },
  { id: 'leaderboard', label: 'Leaderboard' },
  { id: 'fixtures', label: 'Fixtures' },
  { id: 'clubs', label: 'Clubs' },
  { id: 'my-players', label: 'My players' },
  { id: 'games', label: 'Games' },
] as const;
export type SwitchablePage = (typeof SWITCHABLE_PAGES)[number]['id'];

/** How long an announcement can stay up, in hours. */
export const BANNER_DURATIONS = [
  { value: 1, label: '1 hour' },
  { value: 6, label: '6 hours' },
  { value: 24, label: '1 day' },
  { value: 72, label: '3 days' },
  { value: 168, label: '7 days' },
  { value: 'pin', label: '📌 Pinned (until I remove it)' },
] as const;

export interface Announcement {
  text: string;
  tone: 'info' | 'warn';
  /** The time it was made, in ms, as text. */
  id: string;
  pinned: boolean;
  /** Shown up to this time; 0 when pinned. */
  until: number;
}

export interface AppControls {
  banner: Announcement | null;
  maintenance: { on: boolean; text: string };
  off: { [page in SwitchablePage]?: true };
}

const DEFAULT_HOURS = 24;
/** The longest announcement or pause text. */
export const MAX_CONTROL_TEXT = 200;
export const MAINTENANCE_TEXT = 'Trovalo is being updated. Back in a few minutes.';

/** Line breaks stay: an announcement may have paragraphs. */
export const cleanControlText = (value: unknown, max: number): string =>
  withoutTowers(asText(value)).replace(/[<>]/g, '').trim().slice(0, max);

const toneOf = (value: unknown): Announcement['tone'] => (value === 'warn' ? 'warn' : 'info');

/** Announcements without an end were made before there was one: they last a day. */
const endOf = (banner: Record<string, unknown>): number => {
  const until = Number(banner.until);
  const made = Number(banner.id);
  if (until > 0) return until;
  return made > 0 ? made + DEFAULT_HOURS * HOUR_MS : 0;
};

const storedBanner = (raw: unknown): Announcement | null => {
  const banner = isRecord(raw) ? raw : {};
  const text = cleanControlText(banner.text, MAX_CONTROL_TEXT);
  if (!text) return null;
  const pinned = banner.pinned === true;
  return {
    text,
    tone: toneOf(banner.tone),
    id: String(banner.id ?? ''),
    pinned,
    until: pinned ? 0 : endOf(banner),
  };
};

export const normalizeControls = (raw: unknown): AppControls => {
  const stored = isRecord(raw) ? raw : {};
  const maintenance = isRecord(stored.maintenance) ? stored.maintenance : {};
  const switches = isRecord(stored.off) ? stored.off : {};
  const off: AppControls['off'] = {};
  for (const { id } of SWITCHABLE_PAGES) {
    if (switches[id] === true) off[id] = true;
  }
  return {
    banner: storedBanner(stored.banner),
    maintenance: {
      on: maintenance.on === true,
      text: cleanControlText(maintenance.text, MAX_CONTROL_TEXT) || MAINTENANCE_TEXT,
    },
    off,
  };
};

/** A new announcement; `hours` is a number or "pin". */
export const makeBanner = (
  text: unknown,
  tone: unknown,
  now: number,
  hours: unknown,
): Announcement => {
  const pinned = hours === 'pin';
  const length = Number(hours) > 0 ? Number(hours) : DEFAULT_HOURS;
  return {
    text: cleanControlText(text, MAX_CONTROL_TEXT),
    tone: toneOf(tone),
    id: String(now),
    pinned,
    until: pinned ? 0 : now + length * HOUR_MS,
  };
};

export const isBannerActive = (
  banner: Announcement | null | undefined,
  now = Date.now(),
): boolean => !!banner && (banner.pinned || banner.until > now);

export const isPageOff = (controls: AppControls | null | undefined, page: string): boolean =>
  controls?.off[page as SwitchablePage] === true;
