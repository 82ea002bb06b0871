import type { ErrorReport } from '../../domain/health/reports';
import { askOpenly } from '../line/serverCall';

/** Returns whether the server accepted the report. The request goes on even if the page is closed. */
export const postReport = async (report: ErrorReport): Promise<boolean> =>
  (await askOpenly('/api/log-error', { body: report, keepalive: true })).ok;
