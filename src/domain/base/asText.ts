/** The text that somebody else stored, or nothing. Like `asNumber`, it never throws at a strange record. */
export const asText = (stored: unknown): string =>
  typeof stored === 'string' || typeof stored === 'number' ? String(stored) : '';
