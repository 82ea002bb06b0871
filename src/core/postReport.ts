import type { ErrorReport } from '../domain/reports';

/** Answers whether the server took the report. The request outlives a page that is being left. */
export const postReport = async (report: ErrorReport): Promise<boolean> => {
  try {
    const reply = await fetch('/api/log-error', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(report),
      keepalive: true,
    });
    return reply.ok;
  } catch {
    return false;
  }
};
