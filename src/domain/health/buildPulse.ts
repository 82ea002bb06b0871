/*
 * Turns one set of server measurements into the health report: a light per topic, an overall
 * level, a headline and bare numbers. buildPulse passes the same inputs to every reader in LIGHTS,
 * and each returns a level, a sentence and, for some troubles, an alert key. The worst level found
 * decides the headline. Readers are pure and take the time from the inputs, so the same inputs
 * give the same report. Missing measurements mostly read as unknown, which doesn't lower the
 * overall level.
 */
import { isRecord } from '../base/isRecord';
import { HOUR_MS, MINUTE_MS } from '../base/time';
import { ALARM_STEPS, type DownloadLevel, dayBytes, downloadLevel, MB, topAreas } from './dlBudget';
import type { JobsReport } from './jobGate';
import { type PulseLevel, type PulseLight, type PulseReport, pulseTimeAgo } from './pulse';

/** What the server knows of itself at that hour. Whatever is missing was not measured. */
export interface PulseInputs {
  /**
   * Milliseconds since 1970. It must be a valid time, since toISOString throws on an invalid one.
   */
  now: number;
  /** Calls of the UTC day so far. */
  reqs?: {
    total: number;
    /** Calls that failed, and their share of all, 0 to 1. */
    e5: number;
    /**
     * Taken as given; it isn't computed from e5 and total here.
     */
    failShare: number;
    /** From players' phones, and from the server's own timers. */
    app: number;
    robot: number;
    worstRoute?: string;
  } | null;
  /** The live updater last checked in. */
  tickTs?: number | null;
  /** Matches that are on but missing in the live feed, as people read them. */
  silent?: readonly string[] | null;
  espn?: { level?: string; text?: string } | null;
  jobs?: JobsReport | null;
  /** League -> time of its last refresh. */
  cursors?: Readonly<Record<string, unknown>> | null;
  /** The last daily backup finished. */
  backupTs?: number | null;
  /** What people stored and the server no longer has, or soon can't keep, and what to do. */
  lost?: string | null;
  dlRec?: unknown;
  gh?: { used?: unknown; limit?: unknown } | null;
  errors?: { day: number; hour: number } | null;
  players?: number | null;
}

/** GitHub Actions minutes of the free plan. */
export const FREE_MINUTES = 2_000;
const ERROR_SPIKE_PER_HOUR = 10;
const ERRORS_A_DAY = 10;
const MAX_SILENT = 3;

/**
 * Null, text that is no number, NaN and infinity all become 0, so no reader has to print or
 * compare NaN.
 */
const lenientNumber = (value: unknown): number => {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
};

export const formatCount = (value: unknown): string =>
  Math.round(lenientNumber(value)).toLocaleString('en-US');

const namesOf = (list: readonly { name: string }[]): string =>
  list.map(({ name }) => name).join(', ');

/**
 * A limit of 0 or an unreadable one falls back to the free plan, which also keeps the percentage
 * from dividing by 0.
 */
const minutesLimit = (gh: NonNullable<PulseInputs['gh']>): number =>
  lenientNumber(gh.limit) || FREE_MINUTES;

/**
 * What a reader contributes to its light; id, label and icon come from LIGHTS.
 */
type Reading = Pick<PulseLight, 'level' | 'text' | 'alert'>;
type Read = (inputs: PulseInputs) => Reading;

const unknown = (text: string): Reading => ({ level: 'unknown', text });

const readCalls: Read = ({ reqs }) => {
  const total = lenientNumber(reqs?.total);
  if (!reqs || !total) {
    return unknown('No calls counted yet today (the count starts with the next hourly report).');
  }
  const failed = lenientNumber(reqs.e5);
  const share = lenientNumber(reqs.failShare);
  // Count and share must both be reached. 10 failed of 50 is a share of 0.2 and bad; 10 of 1,200
  // is under 0.01 and still ok.
  const level = failed >= 10 && share >= 0.1 ? 'bad' : failed >= 3 && share >= 0.02 ? 'warn' : 'ok';
  const worst = reqs.worstRoute ? `, most in "${reqs.worstRoute}"` : '';
  return {
    level,
    text: `${formatCount(total)} calls so far today (${formatCount(reqs.app)} from players' phones, ${formatCount(reqs.robot)} from the server's own timers). ${
      failed > 0 ? `${formatCount(failed)} failed${worst}.` : 'None failed.'
    }`,
    ...(level === 'bad' ? { alert: 'server:fail' } : {}),
  };
};

const readLive: Read = ({ now, tickTs, silent }) => {
  if (!tickTs) return unknown('No check-in recorded yet.');
  // A match missing from the feed outranks the check-in: the updater may be punctual and still
  // deliver nothing.
  if (Array.isArray(silent) && silent.length) {
    const matches = silent.slice(0, MAX_SILENT).join(', ');
    return {
      level: 'bad',
      text: `A match is on but the live feed has nothing for it: ${matches}.`,
    };
  }
  // The limits themselves still belong to the milder level: exactly 5 minutes is ok, exactly 15 is
  // warn.
  const gap = now - lenientNumber(tickTs);
  return {
    level: gap > 15 * MINUTE_MS ? 'bad' : gap > 5 * MINUTE_MS ? 'warn' : 'ok',
    text: `The live updater last checked in ${pulseTimeAgo(gap)}.`,
  };
};

const ESPN_LEVELS: Readonly<Record<string, PulseLevel>> = {
  ok: 'ok',
  variant: 'warn',
  partial: 'warn',
  blocked: 'bad',
};
/**
 * The level variant turns the light to warn but raises no alert.
 */
const ESPN_ALERTS: readonly unknown[] = ['partial', 'blocked'];

const readEspn: Read = ({ espn }) => {
  // A missing level becomes the text "undefined", which is not in the table and so reads as
  // unknown.
  const level = String(espn?.level);
  return {
    level: Object.hasOwn(ESPN_LEVELS, level) ? ESPN_LEVELS[level]! : 'unknown',
    text: espn?.text ? `${espn.text}.` : 'No check recorded yet.',
    ...(ESPN_ALERTS.includes(level) ? { alert: `espn:${level}` } : {}),
  };
};

const readJobs: Read = ({ jobs }) => {
  if (!jobs) return unknown('No job record could be read.');
  const { ok, late, stalled, never } = jobs;
  // Stalled jobs hide the late and never-finished ones, so the sentence names only what is worst.
  if (stalled.length) {
    const ages = stalled.map(({ age }) => pulseTimeAgo(age)).join(', ');
    // Sorted on a copy made by map, so the same set of jobs gives the same key in whatever order
    // it arrives. Another set gives another key.
    const names = stalled.map(({ name }) => name).sort();
    return {
      level: 'bad',
      text: `Stopped: ${namesOf(stalled)} (${ages} since they last finished).`,
      alert: `jobs:${names.join('|')}`,
    };
  }
  if (!late.length && !never.length) {
    return { level: 'ok', text: `All ${ok.length} scheduled jobs finished on time.` };
  }
  const parts = [
    ...(late.length ? [`Running late: ${namesOf(late)}.`] : []),
    ...(never.length ? [`Never finished yet: ${namesOf(never)}.`] : []),
  ];
  return { level: 'warn', text: parts.join(' ') };
};

const readData: Read = ({ now, cursors }) => {
  // Zero and unreadable times are dropped, because a single 0 would become the minimum and make
  // the data look decades old.
  const times = Object.values(isRecord(cursors) ? cursors : {})
    .map(lenientNumber)
    .filter(time => time !== 0);
  if (!times.length) return unknown('No refresh recorded yet.');
  // The oldest refresh counts, so one league left behind is enough to turn the light.
  const span = now - Math.min(...times);
  if (span > 48 * HOUR_MS) {
    return { level: 'warn', text: `The oldest league was refreshed ${pulseTimeAgo(span)}.` };
  }
  // "5 h ago" loses its ending to fit the sentence: "within 5 h".
  const within = span < 2 * HOUR_MS ? 'the last 2 hours' : pulseTimeAgo(span).replace(/ ago$/, '');
  return { level: 'ok', text: `Every league refreshed within ${within}.` };
};

const readBackup: Read = ({ now, backupTs, lost }) => {
  // Lost data goes before the age of the backup, since a recent backup doesn't make up for it.
  if (lost) return { level: 'bad', text: lost };
  // Bad, not unknown as in other readers: without a recorded backup there is nothing to rely on.
  if (!backupTs) return { level: 'bad', text: 'No backup has been recorded yet.' };
  const span = now - lenientNumber(backupTs);
  return {
    level: span > 30 * HOUR_MS ? 'bad' : 'ok',
    text: `The last backup finished ${pulseTimeAgo(span)}.`,
  };
};

const DOWNLOAD_LEVELS: Readonly<Record<DownloadLevel, PulseLevel>> = {
  ok: 'ok',
  yellow: 'warn',
  red: 'bad',
};

const readDownloads: Read = ({ dlRec }) => {
  const bytes = dayBytes(dlRec);
  // The list may be empty, in which case the sentence about the biggest area is left out.
  const [biggest] = topAreas(dlRec, 1);
  return {
    level: DOWNLOAD_LEVELS[downloadLevel(bytes)],
    text: [
      `${formatCount(bytes / MB)} MB so far today, of about ${ALARM_STEPS[1]} MB a day (the free plan's even pace).`,
      ...(biggest ? [`Biggest: ${biggest.key}.`] : []),
      "Phones' own downloads are only in Firebase's Usage page.",
    ].join(' '),
  };
};

const readMinutes: Read = ({ gh }) => {
  // Stricter than lenientNumber, which would turn a missing count into a reassuring 0%.
  if (!gh || typeof gh.used !== 'number' || !Number.isFinite(gh.used)) {
    return unknown('No count saved yet.');
  }
  const limit = minutesLimit(gh);
  // Rounded before it is compared: 1,795 of 2,000 is 89.75%, shown as 90% and already bad.
  const percent = Math.round((gh.used / limit) * 100);
  return {
    level: percent >= 90 ? 'bad' : percent >= 75 ? 'warn' : 'ok',
    text: `${formatCount(gh.used)} of ${formatCount(limit)} free minutes used this month (${percent}%).`,
  };
};

const readErrors: Read = ({ errors }) => {
  if (!errors) return unknown('The error log could not be counted.');
  const day = lenientNumber(errors.day);
  const hour = lenientNumber(errors.hour);
  // Only the hourly spike carries an alert key. 30 errors spread over the day make the light bad
  // without one.
  const isSpike = hour >= ERROR_SPIKE_PER_HOUR;
  return {
    level: day >= ERRORS_A_DAY || isSpike ? 'bad' : day > 0 ? 'warn' : 'ok',
    text:
      day > 0
        ? `${formatCount(day)} error${day > 1 ? 's' : ''} reported in the last 24 hours (${formatCount(hour)} in the last hour). Open Error log.`
        : 'No errors reported in the last 24 hours.',
    ...(isSpike ? { alert: 'errors:spike' } : {}),
  };
};

/**
 * Compared with null and undefined, so that 0 accounts is still a count.
 */
const readPlayers: Read = ({ players }) =>
  players === null || players === undefined
    ? unknown('The accounts could not be counted.')
    : { level: 'ok', text: `${formatCount(players)} accounts.` };

/** All lights, in the order in which the owner reads them. */
const LIGHTS: readonly (readonly [id: string, label: string, icon: string, read: Read])[] = [
  ['server', 'Server calls', '🖥️', readCalls],
  ['live', 'Live scores', '⚡', readLive],
  ['espn', 'ESPN (scores source)', '📡', readEspn],
  ['jobs', 'Data jobs', '🗂️', readJobs],
  ['data', 'Fixtures & tables', '📅', readData],
  ['backup', 'Daily backup', '💾', readBackup],
  ['downloads', 'Database download', '⬇️', readDownloads],
  ['github', 'GitHub minutes', '⏱️', readMinutes],
  ['errors', 'App errors', '🐞', readErrors],
  ['players', 'Players', '👥', readPlayers],
];

/**
 * Names only the lights at the overall level: with one bad light, the warnings go unmentioned
 * here. Unmeasured lights are counted only if nothing is bad or warn.
 */
const headlineOf = (lights: readonly PulseLight[], level: PulseLevel): string => {
  const labels = lights
    .filter(light => light.level === level)
    .map(({ label }) => label)
    .join(', ');
  if (level === 'bad') return `Needs you now: ${labels}.`;
  if (level === 'warn') return `A few things to watch: ${labels}.`;
  const blind = lights.filter(light => light.level === 'unknown').length;
  return blind ? `All good (${blind} thing${blind > 1 ? 's' : ''} not measured yet).` : 'All good.';
};

export const buildPulse = (inputs: PulseInputs): PulseReport => {
  const { now, reqs, dlRec, gh, errors, players } = inputs;
  // LIGHTS fixes the order of the lights, and with it the order of the labels in the headline.
  const lights = LIGHTS.map(([id, label, icon, read]) => ({ id, label, icon, ...read(inputs) }));
  // Tries bad before warn, so the first hit is the worst. Unknown lights leave the level at ok.
  const level =
    (['bad', 'warn'] as const).find(worst => lights.some(light => light.level === worst)) ?? 'ok';
  // The day is the UTC date. In nums, missing call figures become 0, while missing minutes, errors
  // and players stay null and can be told from a real 0.
  return {
    ts: now,
    day: new Date(now).toISOString().slice(0, 10),
    level,
    headline: headlineOf(lights, level),
    lights,
    nums: {
      calls: lenientNumber(reqs?.total),
      failed: lenientNumber(reqs?.e5),
      app: lenientNumber(reqs?.app),
      robot: lenientNumber(reqs?.robot),
      mb: Math.round(dayBytes(dlRec) / MB),
      ghUsed: gh ? lenientNumber(gh.used) : null,
      ghLimit: gh ? minutesLimit(gh) : null,
      errors24: errors ? lenientNumber(errors.day) : null,
      errors1h: errors ? lenientNumber(errors.hour) : null,
      players: players ?? null,
    },
  };
};
