export const CLUB_TABS = [
  ['posts', 'Posts'],
  ['matches', 'Matches'],
  ['squad', 'Squad'],
  ['videos', 'Videos'],
  ['news', 'News'],
  ['about', 'About'],
] as const;
export type ClubTab = (typeof CLUB_TABS)[number][0];
