import { asNumber } from '../../domain/base/asNumber';
import { asText } from '../../domain/base/asText';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { normalizeProfile } from '../../domain/people/profile';
import {
  cleanReportText,
  isReportHidden,
  type ReportKind,
  type ReportReason,
  reportKey,
  reportReason,
  requireReportTarget,
} from '../../domain/rooms/communityReports';
import { stamp } from './stamp';

/** Reports that the app's own check files and removes. */
const TEST_REPORT = ':__check:';
const MAX_OWNER = 40;

export interface ReportTarget {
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

export interface ReportVote {
  reason: ReportReason;
  ts: number;
}

export type ReportStatus = 'hidden' | 'removed' | 'cleared';

/** The owner's decision. */
export interface ReportState {
  status: ReportStatus;
  by: string;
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
  status: ReportStatus | null;
  hidden: boolean;
}

const reportPath = (key: string): string => `app_data/reports/${key}`;
const statePath = (key: string): string => `app_data/reportstate/${key}`;

const splitKey = (key: string): [string, ...string[]] => key.split(':') as [string, ...string[]];
const statusOf = (state: unknown): ReportStatus | null =>
  ((isRecord(state) && state.status) || null) as ReportStatus | null;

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
  const votes = childrenOf(stored.by);
  const reasons: ReportSummary['reasons'] = {};
  const times = [0, meta.ts ?? 0];
  for (const [, vote] of votes) {
    const { reason, ts } = isRecord(vote) ? vote : {};
    const given = reportReason(reason);
    reasons[given] = (reasons[given] ?? 0) + 1;
    times.push(asNumber(ts) || 0);
  }
  const status = statusOf(state);
  return {
    key,
    type: splitKey(key)[0],
    meta,
    count: votes.length,
    reporters: votes.map(([name]) => name),
    reasons,
    ts: Math.max(...times),
    status,
    hidden: isReportHidden(votes.length, status),
  };
};

/** What people report, and what the owner decides about it. */
export const createReportStore = (db: DbAdapter) => {
  /** A report quotes what is stored. Unlike a comment, a bio may have changed since the page was drawn. */
  const bioOf = async (person: string): Promise<string | null> => {
    const profile = await db.get(`app_data/profiles/${person}`).catch(() => null);
    return isRecord(profile) ? normalizeProfile(profile).bio : null;
  };

  const isHidden = async (key: string): Promise<boolean> => {
    if (!reportKey(...splitKey(key))) return false;
    const [by, state] = await Promise.all([
      db.get(`${reportPath(key)}/by`),
      db.get(statePath(key)),
    ]);
    return isReportHidden(childrenOf(by).length, statusOf(state));
  };

  return {
    /** Answers the target's key. A second report by the same person replaces the first. */
    submit: async (
      reporter: string,
      { type, parts, owner = '', text = '' }: ReportTarget,
      reason: string,
    ): Promise<string> => {
      const name = requireName(reporter);
      const key = requireReportTarget(type, ...parts);
      if (owner === name) throw new Error('You cannot report yourself');
      const quote = (type === 'bio' ? await bioOf(parts[0]!) : null) ?? text;
      const ts = Date.now();
      await db.createIfAbsent(`${reportPath(key)}/meta`, {
        type,
        owner: owner.slice(0, MAX_OWNER),
        text: cleanReportText(quote),
        ts,
      });
      await db.set(`${reportPath(key)}/by/${name}`, { reason: reportReason(reason), ts });
      return key;
    },

    /** Those of the keys whose item nobody may see now. */
    fetchHidden: async (keys: readonly string[]): Promise<Set<string>> => {
      const asked = [...new Set(keys)];
      const hidden = await Promise.all(asked.map(isHidden));
      return new Set(asked.filter((_, place) => hidden[place]));
    },

    /** What most people reported comes first. */
    fetchAll: async (): Promise<ReportSummary[]> => {
      const [reports, states] = await Promise.all([
        db.get('app_data/reports'),
        db.get('app_data/reportstate'),
      ]);
      const decided = isRecord(states) ? states : {};
      return childrenOf(reports)
        .filter(([key]) => !key.includes(TEST_REPORT))
        .map(([key, report]) => summarizeReport(key, report, decided[key]))
        .sort((a, b) => b.count - a.count || b.ts - a.ts);
    },

    decide: async (key: string, status: ReportStatus, by: string): Promise<void> => {
      requireReportTarget(...splitKey(key));
      await db.set(statePath(key), { status, ...stamp(by) });
    },

    dismiss: async (key: string): Promise<void> => {
      requireReportTarget(...splitKey(key));
      await Promise.all([db.set(reportPath(key), null), db.set(statePath(key), null)]);
    },
  };
};
