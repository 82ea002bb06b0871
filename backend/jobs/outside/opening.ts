import { DAY_MS, HOUR_MS } from '../../../src/domain/base/time';
import { MB } from '../../../src/domain/health/dlBudget';
import { JOB_EVERY, type JobName } from '../../../src/domain/health/jobGate';
import { cleanReport, withFingerprint } from '../../../src/domain/health/reports';
import { newMessageKey } from '../../../src/domain/rooms/roomWindow';
import type { Football } from '../../football/football';
import { randomFor } from '../../football/random';
import type { LogLine } from '../../push/log';
import { strangerWrites } from './strangers';

/** What the health pages say about the days before the season's first moment. None of it really happened. */

type Writes = Record<string, unknown>;

/** This job is late on the first morning; all others are halfway to their next turn. */
const LATE: Partial<Record<JobName, number>> = { videos: 13 * HOUR_MS };
/** A league that is read less often than the others, and how long ago that was. */
const SLOW_LEAGUE = [2146, 37 * HOUR_MS] as const;

/** From yesterday back: MB that were read, the day's level, and how many things were not fine. */
const DAYS: readonly (readonly [mb: number, level: string, issues: number])[] = [
  [92, 'ok', 0],
  [60, 'warn', 2],
  [170, 'warn', 1],
  [118, 'ok', 0],
  [74, 'bad', 3],
  [0, 'ok', 0],
  [0, 'ok', 0],
  [0, 'warn', 1],
  [0, 'bad', 1],
  [0, 'ok', 0],
];
/** Which areas a day's reads came from. */
const SHARES = { cache_v2_events: 0.5, cache_v2_live: 0.2, cache_v2_fixtures: 0.18 };
const JOBS_SHARE = 0.12;
const TICKS_A_DAY = 8_640;

const downloads = (mb: number): Record<string, number> => {
  const bytes = mb * MB;
  const areas = Object.entries(SHARES).map(([area, share]) => [area, Math.round(bytes * share)]);
  return {
    _total: Math.round(bytes * (1 - JOBS_SHARE)),
    _jobs: Math.round(bytes * JOBS_SHARE),
    _ticks: TICKS_A_DAY,
    _saved: TICKS_A_DAY * 12,
    ...Object.fromEntries(areas),
  };
};

const days = (now: number): Writes =>
  Object.assign(
    {},
    ...DAYS.map(([mb, level, issues], place) => {
      const day = new Date(now - (place + 1) * DAY_MS).toISOString().slice(0, 10);
      return {
        [`cache_v2/meta/pulsedays/${day}`]: { level, issues },
        ...(mb ? { [`cache_v2/meta/serverdl/${day}`]: downloads(mb) } : {}),
      };
    }),
  );

const CRASH = {
  message: "TypeError: Cannot read properties of undefined (reading 'minute')",
  page: 'room',
  ua: 'Chrome on Android',
};
const NOTE = 'I turned my phone while a card was locking, and the button was under my thumb twice.';
const REPORTS = [
  { hours: 9, ...CRASH, user: 'Yara' },
  { hours: 6, ...CRASH, user: 'Jonas' },
  { hours: 5, ...CRASH, user: 'Yara' },
  {
    hours: 20,
    kind: 'bug',
    message: `[manual] ${NOTE}`,
    page: '#/predict',
    ua: 'Safari on iPhone',
    user: 'Sofia',
    note: NOTE,
    ctx: 'route=#/predict app=installed-web screen=844x390@3 online=true clockSkew=0s secure=Sofia last=ok done/ok as=Sofia | trail:  | screen text: Predict',
  },
];

const errorLog = (football: Football, now: number): Writes => {
  const random = randomFor(football.seed, 'error log');
  return Object.fromEntries(
    REPORTS.map(({ hours, ...report }) => {
      const ts = now - hours * HOUR_MS;
      const cleaned = withFingerprint(cleanReport({ ...report, build: 'opening' }));
      return [`errorlog/${newMessageKey(ts, random)}`, { ...cleaned, ts }];
    }),
  );
};

/** When each job last finished. */
export const earlierRuns = (now: number): [JobName, ms: number][] =>
  JOB_EVERY.map(({ name, every }) => [name, now - (LATE[name] ?? every / 2)]);

/** Alerts that went out before; the newest first. */
export const earlierAlerts = (now: number): LogLine[] => [
  {
    ts: now - 14 * HOUR_MS,
    type: 'goal',
    match: 'Everton – Sunderland',
    who: 'Nour',
    why: 'SENT',
    via: 'Chrome on Android',
  },
  {
    ts: now - 14 * HOUR_MS,
    type: 'goal',
    match: 'Everton – Sunderland',
    who: 'Tarek_M',
    why: 'FAILED HTTP 410',
    via: 'Firefox on Windows',
  },
  {
    ts: now - 15 * HOUR_MS,
    type: 'kick-off',
    match: 'Everton – Sunderland',
    who: 'Sofia',
    why: 'quiet hours',
  },
];

export const healthAtOpening = (football: Football, now: number): Writes => ({
  ...days(now),
  ...errorLog(football, now),
  ...strangerWrites(football),
  [`cache_v2/fixtures/${SLOW_LEAGUE[0]}/ts`]: now - SLOW_LEAGUE[1],
});
