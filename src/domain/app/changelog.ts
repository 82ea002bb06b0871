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
    id: 152,
    date: '2027-01-02',
    title: 'The whole evening in one place',
    checks: [
      'roomSave',
      'replayScene',
      'followSave',
      'recapData',
      'alertLevels',
      'profileSave',
      'resultsPopup',
      'dominoLoads',
    ],
    added: [
      '💬 Match rooms open half an hour before kick-off: chat, live feed, line-ups, statistics, and every goal played again on the pitch.',
      '🏟️ Clubs and players: follow yours, see their squads, tables and next matches, and rate the players.',
      '🎬 Highlights, goal clips and match recaps, in English and Arabic.',
      '🔔 Goals and kick-offs reach your phone with the app closed, and you can lock a pick right from the alert.',
      '🙂 Your own fan card with your favourite clubs and players. Tap a name in the leaderboard or in a chat to see theirs.',
      '🏁 Your results open by themselves, soon after the final whistle.',
      '[helper] 🎲 Dominoes: play against bots that talk back, or open a private table and send your friends the code.',
      '[helper] 🛠️ Photo and rivalry editors have their tools in the Control room. Moderators have theirs in the chat of each match room.',
      '[admin] 🌅 Control room > Today shows in one look whether everything runs, and what to do where it does not.',
      '[admin] 🎨 Control room > Brand studio gives the app your own name, colour and logo.',
    ],
    changed: [
      '🔴 Among the live matches, those that you locked a pick for come first.',
      '🎯 A result that you chose but did not lock is ready to be locked before kick-off, with one tap.',
    ],
    fixed: [
      '📶 When the connection breaks while you save your profile, it is saved once you are back online.',
    ],
  },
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
