/** Which of the server's settings are set. Their values never leave the server. */

export type KeyLevel = 'needed' | 'feature' | 'optional';

export interface ServerKeyRow {
  /**
   * The main name, even when another one is set: with only `FD_KEY` filled, the row reads
   * `FOOTBALLDATA_KEY` and counts as set.
   */
  name: string;
  level: KeyLevel;
  /** What it is for. */
  what: string;
  /**
   * One filled name is enough; which one it was is not told.
   */
  set: boolean;
}

/**
 * `names` holds one or more names with a single space between them, as they are split at that
 * space.
 */
type KeyDef = readonly [names: string, level: KeyLevel, what: string];

/** The first name is the main one; the others count as the same setting. */
export const SERVER_KEYS: readonly KeyDef[] = [
  [
    'FIREBASE_SERVICE_ACCOUNT',
    'needed',
    'the server may read and write the database (predictions, locks, alerts, accounts)',
  ],
  [
    'CRON_SECRET',
    'needed',
    'keeps the timed jobs (live scores, ingest) from being started by strangers; the outside cron service sends it',
  ],
  ['VAPID_PUBLIC_KEY', 'feature', 'phone alerts (web push)'],
  ['VAPID_PRIVATE_KEY', 'feature', 'phone alerts (web push)'],
  ['VAPID_SUBJECT', 'feature', 'phone alerts (web push): a mailto: address'],
  ['FOOTBALLDATA_KEY FD_KEY', 'feature', 'fixtures and results of the big leagues (football-data)'],
  [
    'RAPIDAPI_KEY RAPIDAPI_KEYS',
    'feature',
    'Egyptian league fixtures and results (Sofascore through RapidAPI)',
  ],
  ['SPORTSAPIPRO_KEY', 'feature', 'Egyptian league statistics and the Egypt Cup (SportsAPI Pro)'],
  ['GEMINI_API_KEY', 'feature', 'AI match previews and recaps'],
  ['RESEND_API_KEY', 'feature', 'e-mails (password reset)'],
  ['MAIL_FROM', 'feature', 'e-mails (the sender address)'],
  [
    'GITHUB_TOKEN GITHUB_STATS_TOKEN',
    'feature',
    'the GitHub minutes line on this page (read only)',
  ],
  [
    'APIFOOTBALL_KEY AF_KEY',
    'optional',
    'API-Football (a spare Egyptian source; used by the GitHub jobs)',
  ],
  ['SPORTSDB_KEY', 'optional', 'TheSportsDB (works without it on its free test key)'],
  ['BACKUP_KEY', 'optional', 'locks the nightly backup file (falls back to CRON_SECRET)'],
  ['BRAVE_API_KEY', 'optional', 'picture search for admins'],
  ['VERCEL_API_TOKEN', 'optional', 'the Vercel usage card (Vercel is paused)'],
];

/**
 * Gives one row for each entry of `SERVER_KEYS`, in that order, whether set or not. The settings
 * are passed in, not read from the process, and without them each row is unset.
 */
export const keyStatusRows = (
  env: Readonly<Record<string, string | null | undefined>> = {},
): ServerKeyRow[] =>
  SERVER_KEYS.map(([names, level, what]) => {
    const all = names.split(' ');
    // Missing, null and blank values count as not set, while "0" counts as set. The value is only
    // tested, so the row holds nothing of it.
    return {
      name: all[0]!,
      level,
      what,
      set: all.some(name => String(env[name] ?? '').trim() !== ''),
    };
  });

/**
 * A row has one level, so `set` and the lengths of the three lists add up to `total`.
 */
export interface KeySummary {
  total: number;
  set: number;
  missingNeeded: ServerKeyRow[];
  missingFeature: ServerKeyRow[];
  missingOptional: ServerKeyRow[];
}

/**
 * Counts the rows it is given and not `SERVER_KEYS`, so no rows give zeros and empty lists.
 */
export const keySummary = (rows: readonly ServerKeyRow[] = []): KeySummary => {
  // Keeps the order of the rows, so each list follows the order in which the settings are defined.
  const missing = (level: KeyLevel): ServerKeyRow[] =>
    rows.filter(row => !row.set && row.level === level);
  return {
    total: rows.length,
    set: rows.filter(row => row.set).length,
    missingNeeded: missing('needed'),
    missingFeature: missing('feature'),
    missingOptional: missing('optional'),
  };
};
