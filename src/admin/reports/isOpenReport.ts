import type { ReportSummary } from '../../core/stores/reportStore';

/** Whether a report still waits for the owner: what was merely hidden may come back. */
export const isOpenReport = ({ status }: Pick<ReportSummary, 'status'>): boolean =>
  status === null || status === 'hidden';
