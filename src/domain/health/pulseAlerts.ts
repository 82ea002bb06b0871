import { HOUR_MS } from '../base/time';
import { FREE_MINUTES, formatCount } from './buildPulse';
import type { PulseLight, PulseReport } from './pulse';

/** What the owner's phone hears of the hourly reports, and when. */

export interface PulseAlert {
  key: string;
  label: string;
  text: string;
  level: PulseLight['level'];
}

const ALERT_REPEAT_MS = 12 * HOUR_MS;
/** UTC hours: the morning message goes out from the first one on, and before the second. */
const MORNING_FROM_HOUR = 6;
const MORNING_UNTIL_HOUR = 20;
const PUSH_BODY_MAX = 200;
/** A text is cut at a blank only when at least this share of it stays. */
const KEPT_SHARE = 0.6;

export const clipAtWord = (text: string, max = PUSH_BODY_MAX): string => {
  if (text.length <= max) return text;
  const start = text.slice(0, max - 1);
  const blank = start.lastIndexOf(' ');
  const kept = blank > max * KEPT_SHARE ? start.slice(0, blank) : start;
  return `${kept.replace(/[ ,;:.]+$/, '')}…`;
};

const titleOf = (bad: number, warn: number): string => {
  if (bad) return `🔴 Trovalo morning check: ${bad} need${bad === 1 ? 's' : ''} you`;
  return warn ? `⚠️ Trovalo morning check: ${warn} to watch` : '☀️ Trovalo morning check: all good';
};

export const pulsePushText = ({ lights, nums }: PulseReport): { title: string; body: string } => {
  const count = (level: PulseLight['level']): number =>
    lights.filter(light => light.level === level).length;
  const { players, calls, failed, errors24, mb, ghUsed, ghLimit } = nums;
  const isCounted = (value: number | null | undefined): value is number =>
    value !== null && value !== undefined;
  const numbers = [
    ...(isCounted(players) ? [`${formatCount(players)} players`] : []),
    `${formatCount(calls)} calls (${formatCount(failed)} failed)`,
    ...(isCounted(errors24) ? [`${formatCount(errors24)} errors`] : []),
    `${formatCount(mb)} MB download`,
    ...(isCounted(ghUsed)
      ? [`GitHub ${Math.round((ghUsed / (ghLimit || FREE_MINUTES)) * 100)}%`]
      : []),
  ].join(' · ');
  const troubles = lights
    .filter(({ level }) => level === 'warn' || level === 'bad')
    .map(({ label, text }) => ` ${label}: ${text}`);
  return {
    title: titleOf(count('bad'), count('warn')),
    body: clipAtWord(`${numbers}.${troubles.join('')}`),
  };
};

/** Once a day, in the morning; later that day if the server was down, but never at night. */
export const isMorningWindow = (now: number, lastDay: string | null | undefined): boolean => {
  const date = new Date(now);
  const hour = date.getUTCHours();
  return (
    hour >= MORNING_FROM_HOUR &&
    hour < MORNING_UNTIL_HOUR &&
    lastDay !== date.toISOString().slice(0, 10)
  );
};

/** The urgent ones that the owner has not heard of lately; `sent` holds when each key last went out. */
export const alertsDue = (
  { lights }: PulseReport,
  sent: Readonly<Record<string, unknown>> | null | undefined,
  now: number,
): PulseAlert[] =>
  lights.flatMap(({ alert, label, text, level }) => {
    if (!alert) return [];
    const last = sent && Object.hasOwn(sent, alert) ? Number(sent[alert]) : 0;
    return last && now - last < ALERT_REPEAT_MS ? [] : [{ key: alert, label, text, level }];
  });
