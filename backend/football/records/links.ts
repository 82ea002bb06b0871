/** Addresses of the pictures and pages that the backend makes itself. */
export const createLinks = (origin: string) => ({
  crest: (clubId: number): string => `${origin}/pictures/clubs/${clubId}.svg`,
  player: (playerId: number): string => `${origin}/pictures/players/${playerId}.png`,
  coach: (clubId: number): string => `${origin}/pictures/coaches/${clubId}.png`,
  // The kind is also the name of the folder in the path.
  art: (kind: ClubArtKind, clubId: number): string => `${origin}/pictures/${kind}/${clubId}.png`,
  news: (id: string): string => `${origin}/news/${id}`,
  thumb: (videoId: string): string => `${origin}/vi/${videoId}/hqdefault.jpg`,
  // Unlike the others, this one adds no extension, so the name must bring its own.
  file: (name: string): string => `${origin}/pictures/${name}`,
});
export type Links = ReturnType<typeof createLinks>;

/**
 * The type below is read off this list, so a new entry is accepted by art at once.
 */
export const CLUB_ART = ['stadiums', 'banners', 'fanart', 'jerseys'] as const;
export type ClubArtKind = (typeof CLUB_ART)[number];
