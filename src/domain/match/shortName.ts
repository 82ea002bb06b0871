const MAX_SHORT = 20;
const CLUB_PREFIX = /^(?:1\. ?FC|AFC|FC|SC|AC|AS)\s+/i;
const CLUB_SUFFIX = /\s+(?:FC|AFC|CF|SC)$/i;

/** What a team is called where space is scarce: its own short name, else its name without "FC" and the like. */
export const shortName = (name?: string | null, short?: string | null): string => {
  const given = short?.trim() ?? '';
  if (given && given.length <= MAX_SHORT) return given;
  const full = name?.trim() ?? '';
  return full.replace(CLUB_PREFIX, '').replace(CLUB_SUFFIX, '').trim() || full || '?';
};
