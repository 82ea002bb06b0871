/**
 * One build's release notes. A line is for everybody, unless it begins with "[helper]" or "[admin]":
 * whatever speaks of the Control room or of API health must.
 */
export interface ChangelogEntry {
  /** Rises with each build and is never used again. */
  id: number;
  /** Year, month and day: "2027-01-01". */
  date: string;
  title: string;
  /** Ids of the System check's rows that try this build's changes. */
  checks?: readonly string[];
  added: readonly string[];
  changed: readonly string[];
  fixed: readonly string[];
}

/** The newest entry comes first. */
export const CHANGELOG: readonly ChangelogEntry[] = [
  {
    id: 151,
    date: '2027-01-01',
    title: 'Kick-off: Trovalo is here',
    added: [
      '👋 Create your account with a name and a password, then choose the competitions you follow.',
      '⚽ Predict home win, draw or away win on every match card, right up to kick-off.',
      '🔒 Lock your pick before the match starts: only locked picks earn points.',
      '🔴 Live scores on your match cards, from kick-off to full time.',
      '🏆 The leaderboard ranks everybody by the points of their right picks.',
      "👥 Friends' leagues: join one with its code and see who really knows football.",
    ],
    changed: [],
    fixed: [],
  },
];
