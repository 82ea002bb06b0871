/**
 * A number that somebody else stored, or NaN. What people may write themselves can be anything, even a record
 * that `Number()` throws at: it must not stop the work for everybody.
 */
export const asNumber = (stored: unknown): number =>
  typeof stored === 'number' || typeof stored === 'string' ? Number(stored) : Number.NaN;
