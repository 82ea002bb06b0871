import {
  cleanReport,
  type ErrorReport,
  fingerprint,
  groupErrors,
  IGNORED,
  MAX,
  shouldIgnore,
  withFingerprint,
} from '../../domain/health/reports';
import { BUILD_ID } from '../loading/buildId';
import { postReport } from './postReport';

/** How many errors a page reports automatically before it is reloaded. */
const MOST_REPORTS = 6;
const sent = new Set<string>();

export const postErrorReport = (report: ErrorReport): void => {
  void postReport(report);
};

interface Context {
  page?: string;
  user?: string | null;
}

interface Options {
  send?(report: ErrorReport): void;
  build?: string;
  ua?: string;
}

/** Reports an uncaught failure, each one once. Returns whether it was sent. */
export const reportError = (
  error: unknown,
  { page, user }: Context = {},
  { send = postErrorReport, build = BUILD_ID, ua }: Options = {},
): boolean => {
  try {
    const { message = error ?? '', stack } = (error ?? {}) as Partial<Error>;
    if (shouldIgnore(String(message)) || sent.size >= MOST_REPORTS) return false;
    const report = withFingerprint(
      cleanReport({
        message,
        stack,
        page: page ?? globalThis.location?.hash,
        build,
        ua: ua ?? globalThis.navigator?.userAgent,
        user,
      }),
    );
    if (sent.has(report.fp)) return false;
    sent.add(report.fp);
    send(report);
    return true;
  } catch {
    return false;
  }
};

export const errorReportModule = {
  IGNORED,
  MAX,
  cleanReport,
  fingerprint,
  groupErrors,
  shouldIgnore,
};
