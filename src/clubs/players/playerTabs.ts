export const PLAYER_TABS = [
  ['overview', '👤 Overview'],
  ['season', '📊 Season'],
  ['videos', '🎬 Videos'],
  ['news', '📰 News'],
  ['fans', '💬 Fans'],
] as const;

/** For photo editors; it comes after the others. */
export const PHOTO_TAB = ['photo', '🖼️ Photo'] as const;

export type PlayerTab = (typeof PLAYER_TABS)[number][0] | (typeof PHOTO_TAB)[0];
