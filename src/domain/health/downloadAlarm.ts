/*
 * Compares the bytes read on the current UTC day with the alarm steps and sends one message for
 * the highest step newly reached. A second record remembers the steps already told. It is written
 * after the message went out, so a failed message leaves it as it was and the next call finds the
 * same steps again.
 */
import type { DbAdapter } from '../base/dbAdapter';
import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import type { Notice } from '../people/passwordNotices';
import {
  ALARM_STEPS,
  type DownloadLevel,
  dayBytes,
  downloadLevel,
  formatMb,
  MB,
  newAlarmSteps,
  topAreas,
} from './dlBudget';

const DAYS = 'cache_v2/meta/serverdl';
/** Which steps of which day the owner has heard of. */
const STATE = 'server_private/dlalarm';
const MAX_ERROR = 120;
const OVER_AVERAGE = ALARM_STEPS[1];

export interface DownloadAlarmResult {
  day: string;
  bytes: number;
  level: DownloadLevel;
  /** The steps that this call told of. */
  alerted: number[];
  /** Why the message didn't get through; the next call tries again. */
  error?: string;
}

const alarmNotice = (day: string, record: unknown, step: number): Omit<Notice, 'url'> => {
  const size = formatMb(dayBytes(record));
  const areas = topAreas(record, 2).map(({ key, bytes }) => `${key} ${formatMb(bytes)}`);
  return {
    title:
      step === OVER_AVERAGE
        ? `⚠️ Firebase download today: ${size} (over the daily average)`
        : `Firebase download today: ${size}`,
    body: [
      'The free plan allows about 330 MB a day (10 GB a month) and stops when it is used up.',
      ...(areas.length ? [`Biggest today: ${areas.join(', ')}.`] : []),
      'Open Admin > API health.',
    ].join(' '),
    tag: `dl:${day}:${step}`,
  };
};

/** Tells the owner once for each step that a day passes. To be called about once an hour. */
export const runDownloadAlarm = async ({
  db,
  notify,
  now = Date.now(),
}: {
  db: Pick<DbAdapter, 'get' | 'set'>;
  notify(notice: Omit<Notice, 'url'>): Promise<unknown>;
  now?: number;
}): Promise<DownloadAlarmResult> => {
  const day = new Date(now).toISOString().slice(0, 10);
  const record = await db.get(`${DAYS}/${day}`);
  const bytes = dayBytes(record);
  const result: DownloadAlarmResult = { day, bytes, level: downloadLevel(bytes), alerted: [] };
  const state = await db.get(STATE);
  // State of another day counts as nothing sent, which starts the steps afresh at midnight UTC
  // without any cleanup.
  const sent = isRecord(state) && state.day === day ? toList<number>(state.sent) : [];
  const steps = newAlarmSteps(bytes, sent);
  // Steps come in rising order, so the last is the highest. At 340 MB with nothing sent, both are
  // new and the message is for 330.
  const highest = steps.at(-1);
  if (highest === undefined) return result;
  try {
    await notify(alarmNotice(day, record, highest));
  } catch (error) {
    // What was thrown need not be an Error, so anything else is turned into text.
    const message = error instanceof Error ? error.message : String(error);
    return { ...result, error: message.slice(0, MAX_ERROR) };
  }
  // Stores the lower steps too, though the message named only the highest; otherwise the next call
  // would send 250 after 330.
  await db.set(STATE, { day, sent: [...sent, ...steps], mb: Math.round(bytes / MB), ts: now });
  return { ...result, alerted: steps };
};
