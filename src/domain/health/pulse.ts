import { DAY_MS, HOUR_MS, MINUTE_MS } from '../base/time';

/** The server's hourly report on itself, as it is stored and read. `buildPulse` makes it. */

export type PulseLevel = 'ok' | 'warn' | 'bad';

export interface PulseLight {
  id: string;
  label: string;
  icon: string;
  level: PulseLevel | 'unknown';
  text: string;
  /** Worth a message at once; equal for the same trouble. */
  alert?: string;
}

interface PulseNums {
  calls: number;
  failed: number;
  app: number;
  robot: number;
  mb: number;
  ghUsed: number | null;
  ghLimit: number | null;
  errors24: number | null;
  errors1h: number | null;
  players: number | null;
}

export interface PulseReport {
  ts: number;
  /** UTC date. */
  day: string;
  level: PulseLevel;
  headline: string;
  lights: PulseLight[];
  nums: PulseNums;
}

/** The worst of each UTC day: `issues` things were not fine at that moment. */
export type PulseDays = Readonly<Record<string, { level: PulseLevel; issues?: number }>>;

/** An older report says that the server has stopped reporting. */
export const PULSE_STALE_HOURS = 2.5;

export const pulseTimeAgo = (span: number): string => {
  const minutes = Math.round(Math.max(0, span) / MINUTE_MS);
  if (minutes < 2) return 'just now';
  if (minutes < 90) return `${minutes} min ago`;
  const ms = minutes * MINUTE_MS;
  return ms < 2 * DAY_MS
    ? `${Math.round(ms / HOUR_MS)} h ago`
    : `${Math.round(ms / DAY_MS)} days ago`;
};

type Stamped = { ts?: unknown } | null | undefined;

export const pulseAge = (report: Stamped, now: number): number | null =>
  typeof report?.ts === 'number' && report.ts ? Math.max(0, now - report.ts) : null;

export const isPulseStale = (report: Stamped, now: number): boolean => {
  const age = pulseAge(report, now);
  return age === null || age > PULSE_STALE_HOURS * HOUR_MS;
};
