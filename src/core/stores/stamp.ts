const MAX_NAME = 40;

/** Who wrote a record, and when. */
export const stamp = (by: string, now = Date.now()): { by: string; ts: number } => ({
  by: by.slice(0, MAX_NAME),
  ts: now,
});
