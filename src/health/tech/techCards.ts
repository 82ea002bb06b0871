import type { Level } from '../../core/ui/Level';
import { toList } from '../../domain/base/toList';
import { formatSize } from '../data/storageUsage';
import { countOf, partOf, partsOf, type Stored, textOf } from '../reading';

/** How full each free plan is, according to the server's report. */

export const USAGE_WARN_PERCENT = 80;
export const USAGE_FULL_PERCENT = 95;
const MOST_PERCENT = 999;
const GB = 1024 ** 3;
/** This many failed runs in a month are nothing to worry about. */
const FAILED_RUNS_OK = 3;
const RUNS_SHOWN = 5;

type TechLevel = 'ok' | 'warn' | 'bad' | 'off';

export const TECH_LEVEL_WORDS: Readonly<Record<TechLevel, string>> = {
  ok: 'Healthy',
  warn: 'Getting full',
  bad: 'Almost full',
  off: 'Not connected yet',
};

export const levelOfTech = (level: TechLevel): Level => (level === 'off' ? 'none' : level);

export interface TechRow {
  label: string;
  value: string;
  /** Only rows with a bar have these two. */
  level?: TechLevel;
  percent?: number;
}

export interface TechCard {
  id: 'firebase' | 'github' | 'vercel';
  title: string;
  level: TechLevel;
  /** Its use can only be looked up by hand. */
  manual?: boolean;
  error: string;
  setup: string[];
  rows: TechRow[];
  advice: string;
  note: string;
}

export const usagePercent = (used: number, limit: number): number =>
  limit > 0 ? Math.min(MOST_PERCENT, Math.round((used / limit) * 1000) / 10) : 0;

export const usageLevel = (percent: number): TechLevel => {
  if (percent >= USAGE_FULL_PERCENT) return 'bad';
  return percent >= USAGE_WARN_PERCENT ? 'warn' : 'ok';
};

export const worstLevel = (...levels: TechLevel[]): TechLevel =>
  (['bad', 'warn'] as const).find(level => levels.includes(level)) ?? 'ok';

const formatBytesGb = (bytes: number): string =>
  bytes >= GB ? `${(bytes / GB).toFixed(2)} GB` : formatSize(bytes);

/** By the device's clock; empty if there is no time. */
const formatTime = (at: unknown): string => {
  const time = new Date(at as string | number);
  return !at || Number.isNaN(time.getTime())
    ? ''
    : time.toLocaleString(undefined, {
        month: 'short',
        day: 'numeric',
        hour: '2-digit',
        minute: '2-digit',
      });
};

const withTime = (text: string, at: unknown): string =>
  [text, formatTime(at)].filter(Boolean).join(' · ');

const barRow = (label: string, value: string, percent: number): TechRow => ({
  label,
  value,
  percent,
  level: usageLevel(percent),
});

const sizeRow = (label: string, use: Stored): TechRow => {
  const [used, limit] = [countOf(use.used), countOf(use.limit)];
  const value = `${formatBytesGb(used)} of ${formatBytesGb(limit)}`;
  return barRow(label, value, usagePercent(used, limit));
};

const levelOfRows = (rows: readonly TechRow[]): TechLevel =>
  worstLevel(...rows.flatMap(({ level }) => level ?? []));

type Described = Partial<Omit<TechCard, 'id' | 'title'>>;

const firebaseCard = (report: Stored): Described => {
  const people = partOf(report.connections);
  const [peak, limit] = [countOf(people.peak24h), countOf(people.limit)];
  const rows = [
    barRow(
      'People connected now',
      `${countOf(people.now)} (busiest in 24 h: ${peak} of ${limit})`,
      usagePercent(peak, limit),
    ),
    sizeRow('Stored', partOf(report.storage)),
    sizeRow('Downloaded this month', partOf(report.downloads)),
  ];
  const level = levelOfRows(rows);
  const advice =
    'Close to a free-plan limit. Options: wait for the monthly reset (downloads), delete old uploaded pictures (storage), or move the database to the pay-as-you-go plan, which keeps the same free quota and only charges beyond it.';
  return { level, rows, advice: level === 'ok' ? '' : advice };
};

const githubCard = (report: Stored): Described => {
  const minutes = partOf(report.minutes);
  const [used, limit] = [countOf(minutes.used), countOf(minutes.limit)];
  const failed = countOf(report.failedThisMonth);
  const estimated = minutes.exact ? '' : ' (estimated from run times)';
  const use = barRow(
    'Minutes used this month',
    `${used} of ${limit}${estimated}`,
    usagePercent(used, limit),
  );
  const advice =
    'Few minutes left: runs stop until the month resets. Pause the biggest scheduled workflows, or run them by hand only when needed.';
  return {
    level: worstLevel(use.level!, failed > FAILED_RUNS_OK ? 'warn' : 'ok'),
    rows: [
      use,
      { label: 'Runs this month', value: `${countOf(report.runsThisMonth)} (${failed} failed)` },
      ...partsOf(report.last)
        .slice(0, RUNS_SHOWN)
        .map(run => ({ label: textOf(run.name), value: withTime(textOf(run.result), run.at) })),
    ],
    advice: use.level === 'ok' ? '' : advice,
  };
};

const planRows = (report: Stored, prefix = ''): TechRow[] =>
  partsOf(report.limits).map(({ label, value }) => ({
    label: prefix + textOf(label),
    value: textOf(value),
  }));

const vercelCard = (report: Stored): Described => {
  const deployments = partOf(report.deploymentsToday);
  const [used, limit] = [countOf(deployments.used), countOf(deployments.limit)];
  const hasFailed = countOf(report.failedToday) > 0;
  const use = barRow(
    'Deployments in the last 24 h',
    `${used} of ${limit}`,
    usagePercent(used, limit),
  );
  return {
    level: worstLevel(use.level!, hasFailed ? 'warn' : 'ok'),
    rows: [
      use,
      ...partsOf(report.latest).map(({ target, state, at }) => ({
        label: `${textOf(target)} deployment`,
        value: withTime(textOf(state).toLowerCase(), at),
      })),
      ...planRows(report, 'Plan: '),
    ],
    advice: hasFailed
      ? 'A deployment failed today: open Vercel > Deployments to read the error.'
      : '',
  };
};

const SERVICES = [
  ['firebase', 'Database (Firebase)', firebaseCard],
  ['github', 'Workflows (GitHub Actions)', githubCard],
  ['vercel', 'Hosting (Vercel)', vercelCard],
] as const;

const NOTES: Partial<Record<TechCard['id'], string>> = {
  vercel: "Exact visitor and function usage is on Vercel's own Usage page.",
};

export const buildTechCards = (reply: Stored | null | undefined): TechCard[] =>
  reply
    ? SERVICES.map(([id, title, describe]) => {
        const report = partOf(reply[id]);
        const blank = {
          id,
          title,
          error: '',
          setup: [],
          rows: [],
          advice: '',
          note: NOTES[id] ?? '',
        };
        if (report.connected) return { ...blank, level: 'ok', ...describe(report) };
        return {
          ...blank,
          level: 'off',
          ...(id === 'firebase' ? { manual: Boolean(report.manual) } : {}),
          error: textOf(report.error),
          setup: toList(report.setup).map(String),
          rows: id === 'vercel' ? planRows(report) : [],
        };
      })
    : [];
