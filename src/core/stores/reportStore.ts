import { asNumber } from '../../domain/base/asNumber';
import { asText } from '../../domain/base/asText';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { sameJson } from '../../domain/base/sameJson';
import {
  cleanReportText,
  isReportHidden,
  type ReportKind,
  type ReportReason,
  reportKey,
  reportReason,
  requireReportTarget,
} from '../../domain/rooms/communityReports';
import {
  type ReportState,
  type ReportStatus,
  type ReportVote,
  reportCase,
} from '../../domain/rooms/reportCase';
import { readToSave } from '../line/whileHere';
import { createProfileStore } from './profileStore';
import { shownContent } from './shownContent';
import { stamp } from './stamp';

/** Reports that the app's own check files and removes. */
const TEST_REPORT = ':__check:';
const MAX_OWNER = 40;

interface ReportTarget {
  type: ReportKind;
  parts: readonly string[];
  /** The reported person. */
  owner?: string;
  /** What was written. */
  text?: string;
}

export interface ReportMeta {
  type: string;
  owner?: string;
  text?: string;
  ts: number;
}

export interface ReportSummary {
  key: string;
  type: string;
  meta: Partial<ReportMeta>;
  count: number;
  reporters: string[];
  /** Reason -> number of reporters. */
  reasons: { [reason in ReportReason]?: number };
  /** Time of the latest report. */
  ts: number;
  /** The reported bio or photo: by now, there may be a different one. */
  about?: string;
  status: ReportStatus | null;
  hidden: boolean;
}

const reportPath = (key: string): string => `app_data/reports/${key}`;
const statePath = (key: string): string => `app_data/reportstate/${key}`;

const splitKey = (key: string): [string, ...string[]] => key.split(':') as [string, ...string[]];

const readMeta = (stored: unknown): Partial<ReportMeta> => {
  if (!isRecord(stored)) return {};
  const { type, owner, text, ts } = stored;
  return {
    type: asText(type),
    owner: asText(owner),
    text: cleanReportText(text),
    ts: asNumber(ts) || 0,
  };
};

export const summarizeReport = (key: string, report: unknown, state: unknown): ReportSummary => {
  const stored = isRecord(report) ? report : {};
  const meta = readMeta(stored.meta);
  const { votes, about, status } = reportCase(key, stored.by, state);
  const type = splitKey(key)[0];
  const reasons: ReportSummary['reasons'] = {};
  for (const { reason } of votes) reasons[reason] = (reasons[reason] ?? 0) + 1;
  return {
    key,
    type,
    // The first reporter may have read a different bio.
    meta: type === 'bio' && about !== undefined ? { ...meta, text: about } : meta,
    count: votes.length,
    reporters: votes.map(({ name }) => name),
    reasons,
    ts: Math.max(meta.ts ?? 0, ...votes.map(({ ts }) => ts)),
    about,
    status,
    hidden: isReportHidden(votes.length, status),
  };
};

/** What people report, and what the owner decides about it. */
export const createReportStore = (db: DbAdapter) => {
  const profiles = createProfileStore(db);
  const reported = createProfileStore({ ...db, get: path => readToSave(db, path) });

  const isHidden = async (key: string): Promise<boolean> => {
    const [type, person = ''] = splitKey(key);
    if (!reportKey(...splitKey(key))) return false;
    const [by, state] = await Promise.all([
      db.get(`${reportPath(key)}/by`),
      db.get(statePath(key)),
    ]);
    if (by === null && state === null) return false;
    const now = await shownContent(profiles, type, person);
    const { votes, status } = reportCase(key, by, state, now);
    return isReportHidden(votes.length, status);
  };

  /** Reports must not hide a bio or photo that has replaced the reported one. */
  const forgetChanged = async (summary: ReportSummary): Promise<ReportSummary> => {
    const { key, type, about, hidden } = summary;
    if (!hidden || about === undefined) return summary;
    const now = await shownContent(profiles, type, splitKey(key)[1]!).catch(() => about);
    return { ...summary, hidden: now === about };
  };

  return {
    /** Returns the target's key. A second report by the same person replaces the first. */
    submit: async (
      reporter: string,
      { type, parts, owner = '', text = '' }: ReportTarget,
      reason: string,
    ): Promise<string> => {
      const name = requireName(reporter);
      const key = requireReportTarget(type, ...parts);
      if (owner === name) throw new Error('You cannot report yourself');
      // A report quotes what is stored. Unlike a comment, a bio may have changed since the page was drawn.
      const about = await shownContent(reported, type, parts[0]!);
      const quote = type === 'bio' ? about : text;
      const ts = Date.now();
      await db.createIfAbsent(`${reportPath(key)}/meta`, {
        type,
        owner: owner.slice(0, MAX_OWNER),
        text: cleanReportText(quote),
        ts,
      });
      const vote: ReportVote = {
        reason: reportReason(reason),
        ts,
        ...(about !== undefined && { about }),
      };
      await db.set(`${reportPath(key)}/by/${name}`, vote);
      return key;
    },

    /** Returns those of the keys whose items are hidden now. */
    fetchHidden: async (keys: readonly string[]): Promise<Set<string>> => {
      const asked = [...new Set(keys)];
      const hidden = await Promise.all(asked.map(isHidden));
      return new Set(asked.filter((_, place) => hidden[place]));
    },

    /** What most people have reported comes first. */
    fetchAll: async (): Promise<ReportSummary[]> => {
      const [reports, states] = await Promise.all([
        db.get('app_data/reports'),
        db.get('app_data/reportstate'),
      ]);
      const decided = isRecord(states) ? states : {};
      const summaries = childrenOf(reports)
        .filter(([key]) => !key.includes(TEST_REPORT))
        .map(([key, report]) => summarizeReport(key, report, decided[key]))
        .sort((a, b) => b.count - a.count || b.ts - a.ts);
      return Promise.all(summaries.map(forgetChanged));
    },

    /** Whether votes and decision are still as listed: nobody should decide about something they haven't seen. */
    isAsListed: async (report: ReportSummary): Promise<boolean> => {
      const { key, hidden } = report;
      const [stored, state] = await Promise.all([db.get(reportPath(key)), db.get(statePath(key))]);
      return sameJson({ ...summarizeReport(key, stored, state), hidden }, report);
    },

    /** `seen` is the report as it was when the decision was made. */
    decide: async (
      key: string,
      status: ReportStatus,
      by: string,
      seen: Partial<Pick<ReportSummary, 'about' | 'ts'>> = {},
    ): Promise<void> => {
      requireReportTarget(...splitKey(key));
      const { about, ts: reported = 0 } = seen;
      const now = stamp(by);
      await db.set(statePath(key), {
        status,
        ...now,
        // A reporter's clock may be ahead.
        ts: Math.max(now.ts, reported),
        ...(about !== undefined && { about }),
      } satisfies ReportState);
    },

    dismiss: async (key: string): Promise<void> => {
      requireReportTarget(...splitKey(key));
      await Promise.all([db.set(reportPath(key), null), db.set(statePath(key), null)]);
    },
  };
};
