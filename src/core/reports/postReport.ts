import type { ErrorReport } from '../../domain/health/reports';
import { askOpenly } from '../line/serverCall';

/** Answers whether the server took the report. The request outlives a page that is being left. */
export const postReport = async (report: ErrorReport): Promise<boolean> =>
  (await askOpenly('/api/log-error', { body: report, keepalive: true })).ok;
