import { HOUR_MS } from '../../src/domain/base/time';
import { OWNER_NAME } from '../../src/domain/people/owner';
import {
  type ReportKind,
  type ReportReason,
  reportKey,
} from '../../src/domain/rooms/communityReports';

export interface Reported {
  type?: ReportKind;
  /** What the report's key is made of, after the type. */
  parts: readonly string[];
  owner: string;
  text?: string;
  /** The bio or photo that is meant, as the page calls it. */
  about?: string;
  reason?: ReportReason;
  by: readonly string[];
  ts: number;
  /** What the owner decided about it, soon after. */
  status?: 'hidden' | 'removed' | 'cleared';
}

const DECIDED_AFTER_MS = HOUR_MS;

/** A report as people and the owner left it, by path. */
export const reported = ({
  type = 'comment',
  parts,
  owner,
  text = '',
  about,
  reason = 'spam',
  by,
  ts,
  status,
}: Reported): Record<string, unknown> => {
  const key = reportKey(type, ...parts);
  const vote = { reason, ts, ...(about !== undefined && { about }) };
  return {
    [`app_data/reports/${key}`]: {
      meta: { type, owner, text: text.slice(0, 80), ts },
      by: Object.fromEntries(by.map(name => [name, vote])),
    },
    ...(status && {
      [`app_data/reportstate/${key}`]: { status, by: OWNER_NAME, ts: ts + DECIDED_AFTER_MS },
    }),
  };
};
