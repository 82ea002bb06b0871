import { isRecord } from '../base/isRecord';

/** Error and bug reports: the page cleans them before sending, the server cleans them again. */

/** The longest text of each field, in characters. */
export const MAX = {
  message: 300,
  stack: 600,
  page: 80,
  build: 40,
  ua: 120,
  user: 40,
  note: 400,
  ctx: 1800,
} as const;

type TextField = keyof typeof MAX;

const ERROR_FIELDS = ['message', 'stack', 'page', 'build', 'ua', 'user'] as const;
const BUG_FIELDS = ['note', 'ctx'] as const;

export type CleanReport = Record<(typeof ERROR_FIELDS)[number], string> & {
  /** Only on bug reports, which also carry a note and a description of device and screen. */
  kind?: 'bug';
  note?: string;
  ctx?: string;
};

export interface ErrorReport extends CleanReport {
  /** Equal for reports of the same fault. */
  fp: string;
}

/** Failures that say nothing about the app: networks, old modules, extensions, other sites' scripts. */
export const IGNORED = new RegExp(
  [
    'ResizeObserver loop',
    'dynamically imported module',
    'importing a module script failed',
    'extension://',
    'Script error\\.?$',
    'Load failed$',
    'Failed to fetch$',
    'NetworkError',
    'AbortError',
  ].join('|'),
  'i',
);

export const shouldIgnore = (message: string): boolean => IGNORED.test(message);

const cleanField = (value: unknown, max: number): string => {
  try {
    return String(value ?? '')
      .replace(/[\x00-\x1f]/g, ' ')
      .slice(0, max);
  } catch {
    // A record whose own `toString` is not a function has no text.
    return '';
  }
};

export const cleanReport = (raw: unknown): CleanReport => {
  const report = isRecord(raw) ? raw : {};
  const isBug = report.kind === 'bug';
  const fields: readonly TextField[] = isBug ? [...ERROR_FIELDS, ...BUG_FIELDS] : ERROR_FIELDS;
  const texts = Object.fromEntries(fields.map(name => [name, cleanField(report[name], MAX[name])]));
  return (isBug ? { ...texts, kind: 'bug' } : texts) as CleanReport;
};

/** djb2 over message and page. */
export const fingerprint = ({ message, page }: Pick<CleanReport, 'message' | 'page'>): string => {
  const text = `${message}|${page}`;
  let hash = 5381;
  for (let place = 0; place < text.length; place += 1) {
    hash = (hash * 33 + text.charCodeAt(place)) >>> 0;
  }
  return hash.toString(36);
};

/** The report as it is sent. A bug report never shares its fingerprint with an error report. */
export const withFingerprint = (report: CleanReport): ErrorReport => ({
  ...report,
  fp: fingerprint(
    report.kind === 'bug' ? { message: `${report.message}|${report.page}`, page: '' } : report,
  ),
});

/** Stored reports of one fault. */
export interface ErrorGroup {
  fp: string;
  message: string;
  page: string;
  build: string;
  kind: string;
  ctx: string;
  note: string;
  /** How many people met it. */
  users: number;
  count: number;
  /** Time of the newest report, 0 when none has one. */
  last: number;
  /** Database keys of the reports. */
  keys: string[];
}

/** Gathers the stored error log by fault, the one met last first. */
export const groupErrors = (log: unknown): ErrorGroup[] => {
  const groups = new Map<string, { group: ErrorGroup; people: Set<string> }>();
  const textOf = (value: unknown): string => String(value ?? '');
  for (const [key, report] of Object.entries(log ?? {})) {
    if (!isRecord(report)) continue;
    const fp = textOf(report.fp || report.fingerprint) || withFingerprint(cleanReport(report)).fp;
    let entry = groups.get(fp);
    if (!entry) {
      const { message, page, build, kind, ctx, note } = report;
      const group = {
        fp,
        message: textOf(message),
        page: textOf(page),
        build: textOf(build),
        kind: textOf(kind),
        ctx: textOf(ctx),
        note: textOf(note),
        users: 0,
        count: 0,
        last: 0,
        keys: [],
      };
      entry = { group, people: new Set() };
      groups.set(fp, entry);
    }
    const { group, people } = entry;
    if (report.user) people.add(textOf(report.user));
    group.users = people.size;
    group.count += 1;
    group.last = Math.max(group.last, Number(report.ts) || 0);
    group.keys.push(key);
  }
  return [...groups.values()].map(({ group }) => group).sort((a, b) => b.last - a.last);
};
