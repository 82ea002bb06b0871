import { HOUR_MS } from '../../../src/domain/base/time';

/** What the outside services would say about themselves. There are none here, so these figures are invented. */

/** Minutes of GitHub Actions when the season begins, and hours until another one is used. */
const MINUTES_AT_OPENING = 1240;
const HOURS_PER_MINUTE = 4;
const FREE_MINUTES = 2000;

export interface GithubUsage {
  used: number;
  limit: number;
  /** UTC month, YYYY-MM. */
  month: string;
  ts: number;
}

/** The next hourly count, after the last one. */
export const githubUsage = (last: GithubUsage | null, now: number): GithubUsage => {
  const month = new Date(now).toISOString().slice(0, 7);
  const isUsed = Math.floor(now / HOUR_MS) % HOURS_PER_MINUTE === 0;
  const before = !last ? MINUTES_AT_OPENING : last.month === month ? last.used : 0;
  return { used: before + Number(isUsed), limit: FREE_MINUTES, month, ts: now };
};

const keyLeft = (remaining: number, limit: number) => ({
  remaining,
  limit,
  exhausted: remaining === 0,
});

export const apiUsage = (now: number): object => ({
  sofascore: {
    keys: { 'key 1': keyLeft(120, 500), 'key 2': keyLeft(0, 500) },
    plan: { limit: 500 },
    ts: now,
    lastRunCalls: 6,
  },
  apifootball: {
    keys: { 'key 1': keyLeft(100, 100) },
    plan: { limit: 100 },
    ts: now,
    lastRunCalls: 0,
  },
  footballdata: {
    keys: { 'key 1': keyLeft(10, 10) },
    plan: { limit: 10 },
    ts: now,
    lastRunCalls: 7,
  },
});

const ASKED_OF_ESPN = ['eng.1', 'esp.1', 'ger.1', 'ita.1', 'uefa.champions', 'egy.1'];

export const espnSelf = (now: number): object => ({
  ts: now,
  level: 'ok',
  text: 'ESPN answers the server at the first attempt',
  rows: ASKED_OF_ESPN.map(code => ({ code, way: 0, status: 200 })),
});

const WORKFLOWS = [
  ['Live data check', 'success', 1],
  ['Player photos', 'success', 5],
  ['Android build', 'failure', 26],
  ['Club artwork', 'success', 29],
  ['Live data check', 'success', 49],
] as const;

export const techFigures = (github: GithubUsage | null, now: number) => ({
  github: {
    connected: true,
    minutes: { used: github?.used ?? 0, limit: github?.limit ?? FREE_MINUTES, exact: true },
    runsThisMonth: 64,
    failedThisMonth: 2,
    last: WORKFLOWS.map(([name, result, hours]) => ({
      name,
      result,
      at: new Date(now - hours * HOUR_MS).toISOString(),
    })),
  },
  vercel: {
    connected: false,
    error: 'VERCEL_API_TOKEN is not set, so the usage of this plan is not known.',
    setup: [
      'Open Vercel > Settings > Tokens and create a token that can only read.',
      'Add it to the server as VERCEL_API_TOKEN, and restart the server.',
    ],
    limits: [
      { label: 'Deployments', value: '100 a day' },
      { label: 'Data transfer', value: '100 GB a month' },
      { label: 'Function calls', value: '1,000,000 a month' },
    ],
  },
});
