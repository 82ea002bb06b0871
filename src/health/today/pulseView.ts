/*
 * Turns what the server stored, which may have any shape, into the typed Report and Day values
 * that the page draws, and formats their dates. readReport and lastDays take unknown input and
 * pass each level through levelOf, so the components meet just the known levels. The functions
 * hold no state; the caller passes in the current time.
 */
import { clockTime } from '../../core/ui/clockTime';
import type { Level } from '../../core/ui/Level';
import { childrenOf } from '../../domain/base/childrenOf';
import { isRecord } from '../../domain/base/isRecord';
import { countOf, partsOf, textOf } from '../reading';

/** What the page shows from the server's report on itself. */

const DAYS_SHOWN = 7;

/**
 * 'none' has no entry here, so whoever looks up a Level must provide a fallback.
 */
export const LEVEL_WORDS: Readonly<Record<string, string | undefined>> = {
  ok: 'OK',
  warn: 'Watch',
  bad: 'Fix now',
  unknown: 'No reading',
};

/**
 * Anything unexpected, the stored word 'unknown' included, becomes 'none' and so can't pass for
 * 'ok'.
 */
const levelOf = (stored: unknown): Level =>
  stored === 'ok' || stored === 'warn' || stored === 'bad' ? stored : 'none';

export interface Light {
  id: string;
  icon: string;
  label: string;
  level: Level;
  text: string;
}

export interface Report {
  ts: number;
  level: Level;
  headline: string;
  lights: Light[];
}

/**
 * Null means that nothing usable was stored. A record with missing fields still gives a report,
 * with each field put through its own reader.
 */
export const readReport = (stored: unknown): Report | null =>
  isRecord(stored)
    ? {
        ts: countOf(stored.ts),
        level: levelOf(stored.level),
        headline: textOf(stored.headline),
        lights: partsOf(stored.lights).map(light => ({
          id: textOf(light.id),
          icon: textOf(light.icon),
          label: textOf(light.label),
          level: levelOf(light.level),
          text: textOf(light.text),
        })),
      }
    : null;

export interface Day {
  /** UTC date. */
  key: string;
  /**
   * Level and word are both taken from the stored level, but separately: a stored 'unknown' gives
   * the level 'none' with the word 'No reading', while 'odd' gives 'none' and no word.
   */
  level: Level;
  word?: string;
  issues: number;
}

/** The newest days, the oldest of them first. */
export const lastDays = (stored: unknown): Day[] =>
  childrenOf(stored)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .flatMap(([key, day]) =>
      isRecord(day)
        ? {
            key,
            level: levelOf(day.level),
            word: LEVEL_WORDS[textOf(day.level)],
            issues: countOf(day.issues),
          }
        : [],
    )
    .slice(-DAYS_SHOWN);

export const weekday = (key: string): string => {
  // Noon UTC, formatted in UTC, keeps the weekday independent of the device's time zone:
  // '2027-02-02' gives 'Tue'. A key that makes no valid date falls back to its text after the
  // first five characters.
  const noon = new Date(`${key}T12:00:00Z`);
  return Number.isNaN(noon.getTime())
    ? key.slice(5)
    : noon.toLocaleDateString('en-GB', { weekday: 'short', timeZone: 'UTC' });
};

/** The time on this device's clock, with the day if it isn't today. */
export const whenText = (time: number, now: number): string => {
  const date = new Date(time);
  // Compares calendar days on this device, not elapsed hours: 23:50 seen at 00:10 already gets its
  // day.
  if (date.toDateString() === new Date(now).toDateString()) return clockTime(time);
  const day = date.toLocaleDateString(undefined, {
    weekday: 'short',
    day: 'numeric',
    month: 'short',
  });
  return `${day}, ${clockTime(time)}`;
};
